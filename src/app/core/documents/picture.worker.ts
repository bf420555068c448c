import { drawSmall, type PictureJob } from './picture-drawing';

export interface PictureReply {
  readonly content?: Blob | undefined;
  readonly failed?: boolean;
}

addEventListener('message', ({ data }: MessageEvent<PictureJob>) => {
  void drawSmall(data).then(
    (content) => postMessage({ content } satisfies PictureReply),
    () => postMessage({ failed: true } satisfies PictureReply),
  );
});
