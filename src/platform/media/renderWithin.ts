import { ImageManipulator, type ImageManipulatorContext, type ImageRef } from 'expo-image-manipulator';

export type Bounds = { maxWidth?: number; maxHeight?: number };

/**
 * Renders a picture. The `release` at the end frees memory. It also keeps `context` in use until then: otherwise
 * Android may give up the rendering halfway.
 */
async function render(context: ImageManipulatorContext): Promise<ImageRef> {
  try {
    return await context.renderAsync();
  } finally {
    context.release();
  }
}

/** The picture within its bounds: the ratio kept, never enlarged. */
export async function renderWithin(address: string, { maxWidth, maxHeight }: Bounds): Promise<ImageRef> {
  const image = await render(ImageManipulator.manipulate(address));
  const scale = Math.min((maxWidth || image.width) / image.width, (maxHeight || image.height) / image.height);
  if (scale >= 1) return image;
  const size = {
    width: Math.max(Math.round(image.width * scale), 1),
    height: Math.max(Math.round(image.height * scale), 1),
  };
  const smaller = await render(ImageManipulator.manipulate(image).resize(size));
  // A photo in full size takes some 50 MB: too much to wait for the JavaScript engine's clean-up.
  image.release();
  return smaller;
}
