// The reader of PDF documents works beside the screen.
import './for-older-iphones';
import 'pdfjs-dist/legacy/build/pdf.worker.min.mjs';
