/** A picture in JPEG, with its size in pixels. */
export interface PagePicture {
  readonly content: Blob;
  readonly width: number;
  readonly height: number;
}

/** Objects of the document before those of its pages, and how many each page has. */
const FIRST = 3;
const EACH = 3;

/** A document whose pages the pictures fill, one each; a sheet of paper is eleven inches high. */
export function picturesAsPdf(pictures: readonly PagePicture[]): Blob {
  const pages = pictures.map((_, index) => `${FIRST + index * EACH} 0 R`);
  const objects: BlobPart[][] = [
    ['<< /Type /Catalog /Pages 2 0 R >>'],
    [`<< /Type /Pages /Kids [${pages.join(' ')}] /Count ${pages.length} >>`],
    ...pictures.flatMap((picture, index) => pageOf(picture, FIRST + index * EACH)),
  ];
  let document = new Blob(['%PDF-1.4\n']);
  const offsets = objects.map((object, index) => {
    const offset = document.size;
    document = new Blob([document, `${index + 1} 0 obj\n`, ...object, '\nendobj\n']);
    return `${String(offset).padStart(10, '0')} 00000 n \n`;
  });
  const count = objects.length + 1;
  const table = `xref\n0 ${count}\n0000000000 65535 f \n${offsets.join('')}`;
  const trailer = `trailer\n<< /Size ${count} /Root 1 0 R >>\nstartxref\n${document.size}\n%%EOF\n`;
  return new Blob([document, table, trailer], { type: 'application/pdf' });
}

/** The page itself, under the number given, what is drawn on it, and the picture. */
function pageOf({ content, width, height }: PagePicture, number: number): BlobPart[][] {
  const scale = 792 / Math.max(width, height);
  const size = [width, height].map((edge) => Math.round(edge * scale));
  const drawing = `q ${size[0]} 0 0 ${size[1]} 0 0 cm /Picture Do Q`;
  return [
    [
      `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 ${size.join(' ')}] /Contents ${number + 1} 0 R `,
      `/Resources << /XObject << /Picture ${number + 2} 0 R >> >> >>`,
    ],
    [`<< /Length ${drawing.length} >>\nstream\n${drawing}\nendstream`],
    [
      `<< /Type /XObject /Subtype /Image /Width ${width} /Height ${height} /ColorSpace /DeviceRGB `,
      `/BitsPerComponent 8 /Filter /DCTDecode /Length ${content.size} >>\nstream\n`,
      content,
      '\nendstream',
    ],
  ];
}
