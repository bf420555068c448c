import { pictureAsPdf } from './picture-as-pdf';

export interface PictureWish {
  /** Without colours, as a copier makes it. */
  readonly blackAndWhite?: boolean;
  readonly asPdf?: boolean;
}

export interface PictureReply {
  /** None when the picture is to be sent as it is. */
  readonly content?: Blob;
  readonly failed?: boolean;
}

interface PictureJob {
  readonly file: File;
  readonly wish: PictureWish;
}

/** Pixels of the longer edge: about 190 to the inch of a sheet of paper. */
const LONGEST_EDGE = 2200;
/** A picture of fewer bytes gains nothing. */
const SMALL = 600_000;

addEventListener('message', ({ data }: MessageEvent<PictureJob>) => {
  void draw(data).then(
    (reply) => postMessage(reply),
    () => postMessage({ failed: true } satisfies PictureReply),
  );
});

async function draw({ file, wish }: PictureJob): Promise<PictureReply> {
  const bitmap = await createImageBitmap(file);
  const scale = Math.min(1, LONGEST_EDGE / Math.max(bitmap.width, bitmap.height));
  const isAsWished = !wish.asPdf && !wish.blackAndWhite;
  if (scale === 1 && file.size <= SMALL && isAsWished) return {};
  const width = Math.round(bitmap.width * scale);
  const height = Math.round(bitmap.height * scale);
  const canvas = new OffscreenCanvas(width, height);
  const context = canvas.getContext('2d');
  if (!context) return {};
  // What was transparent would turn black.
  context.fillStyle = '#fff';
  context.fillRect(0, 0, width, height);
  context.imageSmoothingQuality = 'high';
  context.drawImage(bitmap, 0, 0, width, height);
  bitmap.close();
  if (wish.blackAndWhite) {
    // Lays the missing colour of black over every point, and keeps how light it is.
    context.globalCompositeOperation = 'saturation';
    context.fillStyle = '#000';
    context.fillRect(0, 0, width, height);
  }
  const content = await canvas.convertToBlob({ type: 'image/jpeg', quality: 0.82 });
  return { content: wish.asPdf ? pictureAsPdf(content, width, height) : content };
}
