import * as files from '@/platform/files/files';

export interface FileSystemOptions {
  prefix?: string;
  dir?: string;
  extension?: string;
}

/** One file for each key. Writing replaces it in one step. */
export class FileSystemBackend {
  readonly folderPath: string;
  private readonly prefix: string;
  private readonly suffix: string;
  /** Where unreadable files are put: a folder, so that nothing in it counts as an entry. */
  private readonly asidePath: string;

  constructor(options: FileSystemOptions, baseDir: string) {
    if (!baseDir) throw new Error('baseDir is required!');
    const { prefix = 'vn', dir = 'app.tavrin.TVR.redux-storage', extension = 'json' } = options;
    this.folderPath = `${baseDir}/${dir}`;
    this.asidePath = `${this.folderPath}/unreadable`;
    this.prefix = `${prefix}.`;
    this.suffix = `.${extension}`;
  }

  filePath(key: string): string {
    return `${this.folderPath}/${this.prefix}${key}${this.suffix}`;
  }

  async getAllKeys(): Promise<string[]> {
    const names = await files.list(this.folderPath);
    return names
      .filter((name) => name.startsWith(this.prefix))
      .map((name) => name.slice(this.prefix.length).split(this.suffix)[0] ?? '');
  }

  /** Null when there is no such file; one that cannot be read rejects. */
  getItem(key: string): Promise<string | null> {
    return files.readText(this.filePath(key));
  }

  setItem(key: string, text: string): Promise<void> {
    return files.writeText(this.filePath(key), text);
  }

  /** Rejects when the file stays: it may hold the data of someone who signed out. */
  removeItem(key: string): Promise<void> {
    return files.remove(this.filePath(key));
  }

  async multiRemove(keys: readonly string[]): Promise<void> {
    await Promise.all(keys.map((key) => this.removeItem(key)));
  }

  async clearAllData(): Promise<void> {
    await this.multiRemove(await this.getAllKeys());
  }

  /** Gives whether there was a file. */
  async setAside(key: string): Promise<boolean> {
    if (!(await files.look(this.filePath(key)))) return false;
    await files.move(this.filePath(key), `${this.asidePath}/${key}`);
    return true;
  }

  async hasAside(): Promise<boolean> {
    return (await files.list(this.asidePath)).length > 0;
  }

  removeAside(): Promise<void> {
    return files.remove(this.asidePath);
  }
}
