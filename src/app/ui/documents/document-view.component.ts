import {
  afterRenderEffect,
  Component,
  DestroyRef,
  type ElementRef,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { ICON_PDF } from '@app/core/app-icons';

/** Pixels across; the picture is drawn twice as fine, and shown as wide as there is room. */
const WIDTH = 570;

/** The first page of a document, whether it is a PDF or a picture. */
@Component({
  selector: 'app-document-view',
  template: `
    <canvas #canvas [hidden]="!isDrawn()" aria-hidden="true"></canvas>
    @if (!isDrawn()) {
      <img [src]="icon" alt="" />
    }
    <span class="app-hidden-text">{{ text() }}</span>
  `,
  styles: `
    :host {
      display: grid;
      place-items: center;
      min-height: 120px;
      overflow: hidden;
      background: #fff;
    }

    canvas {
      width: 100%;
    }

    [hidden] {
      display: none;
    }

    img {
      width: 48px;
    }
  `,
})
export class DocumentViewComponent {
  /** None while it is on its way. */
  readonly content = input<Blob>();

  protected readonly icon = ICON_PDF;
  protected readonly isDrawn = signal(false);
  /** What the page says, for who can't see it. */
  protected readonly text = signal('');
  private readonly canvas = viewChild.required<ElementRef<HTMLCanvasElement>>('canvas');
  private readonly destroyRef = inject(DestroyRef);

  constructor() {
    afterRenderEffect(() => {
      const content = this.content();
      // What can't be drawn can still be opened.
      if (content) void this.draw(content).catch(() => undefined);
    });
  }

  private async draw(content: Blob): Promise<void> {
    // By what it holds: pictures may be stored under the name and type of a PDF, and the reverse.
    const isPdf = (await content.slice(0, 5).text()) === '%PDF-';
    await (isPdf ? this.drawPdf(content) : this.drawPicture(content));
    if (!this.destroyRef.destroyed) this.isDrawn.set(true);
  }

  private async drawPicture(content: Blob): Promise<void> {
    const bitmap = await createImageBitmap(content);
    this.fit(bitmap)?.drawImage(bitmap, 0, 0, WIDTH, (WIDTH * bitmap.height) / bitmap.width);
    bitmap.close();
  }

  private async drawPdf(content: Blob): Promise<void> {
    const data = await content.arrayBuffer();
    await import('./for-older-iphones');
    const { GlobalWorkerOptions, getDocument } = await import('pdfjs-dist/legacy/build/pdf.mjs');
    // Each document has a reader of its own: who has finished first would take a shared one away.
    const port = new Worker(new URL('./pdf.worker', import.meta.url), { type: 'module' });
    GlobalWorkerOptions.workerPort = port;
    const loading = getDocument({ data });
    try {
      const page = await (await loading.promise).getPage(1);
      const viewport = page.getViewport({ scale: WIDTH / page.getViewport({ scale: 1 }).width });
      const { items } = await page.getTextContent();
      this.text.set(items.map((item) => ('str' in item ? item.str : '')).join(' '));
      this.fit(viewport);
      await page.render({ canvas: this.canvas().nativeElement, viewport }).promise;
    } finally {
      await loading.destroy();
      port.terminate();
    }
  }

  private fit({ width, height }: { readonly width: number; readonly height: number }) {
    const canvas = this.canvas().nativeElement;
    canvas.width = WIDTH;
    canvas.height = Math.round((WIDTH * height) / width);
    return canvas.getContext('2d');
  }
}
