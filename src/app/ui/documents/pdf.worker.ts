// The reader of PDF documents works beside the screen.
import 'pdfjs-dist/legacy/build/pdf.worker.min.mjs';
