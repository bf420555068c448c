import type { PictureReply } from './picture.worker';
import { drawSmall, type PictureJob, type PictureWish } from './picture-drawing';

/**
 * Pictures as they are sent: a camera's twelve megapixels become as many as it takes to read the small print, and
 * several become the pages of one document. The work is done beside the screen, which stays free. Fails when a
 * file is no picture.
 */
export async function smallPicture(
  files: readonly [File, ...File[]],
  wish: PictureWish = {},
): Promise<File> {
  const [file] = files;
  const content = await drawBeside({ files, wish });
  return content ? renamed(file.name, content) : file;
}

function drawBeside(job: PictureJob): Promise<Blob | undefined> {
  const worker = new Worker(new URL('./picture.worker', import.meta.url), { type: 'module' });
  return new Promise<Blob | undefined>((resolve, reject) => {
    worker.onmessage = ({ data }: MessageEvent<PictureReply>) => {
      if (data.failed) reject(new Error('This is no picture.'));
      else resolve(data.content);
    };
    // A browser may fetch the worker only now: without a network the screen does its work.
    worker.onerror = () => resolve(drawSmall(job));
    worker.postMessage(job);
  }).finally(() => worker.terminate());
}

function renamed(name: string, content: Blob): File {
  const extension = content.type === 'application/pdf' ? 'pdf' : 'jpg';
  return new File([content], `${name.replace(/\.[^.]*$/, '')}.${extension}`, {
    type: content.type,
  });
}
