import type { PictureReply, PictureWish } from './picture.worker';

/**
 * Pictures as they are sent: a camera's twelve megapixels become as many as it takes to read the small print, and
 * several become the pages of one document. The work is done beside the screen, which stays free. Fails when a
 * file is no picture.
 */
export function smallPicture(
  files: readonly [File, ...File[]],
  wish: PictureWish = {},
): Promise<File> {
  const [file] = files;
  const worker = new Worker(new URL('./picture.worker', import.meta.url), { type: 'module' });
  return new Promise<File>((resolve, reject) => {
    worker.onmessage = ({ data }: MessageEvent<PictureReply>) => {
      if (data.failed) reject(new Error(`${file.name} can't be read.`));
      else resolve(data.content ? renamed(file.name, data.content) : file);
    };
    worker.onerror = () => reject(new Error('The picture could not be made smaller.'));
    worker.postMessage({ files, wish });
  }).finally(() => worker.terminate());
}

function renamed(name: string, content: Blob): File {
  const extension = content.type === 'application/pdf' ? 'pdf' : 'jpg';
  return new File([content], `${name.replace(/\.[^.]*$/, '')}.${extension}`, {
    type: content.type,
  });
}
