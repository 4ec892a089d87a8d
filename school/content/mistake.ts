/** A mistake in a file of the sample school. Its message names the file and the line. */
export class Mistake extends Error {
  constructor(place: string, what: string) {
    super(`${place}: ${what}`);
    this.name = 'Mistake';
  }
}
