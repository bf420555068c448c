// The reader of PDF documents works beside the screen.
import './promise-with-resolvers';
import 'pdfjs-dist/legacy/build/pdf.worker.min.mjs';
