/** A document of one page, which the JPEG picture fills; a sheet of paper is eleven inches high. */
export function pictureAsPdf(picture: Blob, width: number, height: number): Blob {
  const scale = 792 / Math.max(width, height);
  const page = [width, height].map((edge) => Math.round(edge * scale));
  const drawing = `q ${page[0]} 0 0 ${page[1]} 0 0 cm /Picture Do Q`;
  const objects: BlobPart[][] = [
    ['<< /Type /Catalog /Pages 2 0 R >>'],
    ['<< /Type /Pages /Kids [3 0 R] /Count 1 >>'],
    [
      `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 ${page.join(' ')}] /Contents 4 0 R `,
      '/Resources << /XObject << /Picture 5 0 R >> >> >>',
    ],
    [`<< /Length ${drawing.length} >>\nstream\n${drawing}\nendstream`],
    [
      `<< /Type /XObject /Subtype /Image /Width ${width} /Height ${height} /ColorSpace /DeviceRGB `,
      `/BitsPerComponent 8 /Filter /DCTDecode /Length ${picture.size} >>\nstream\n`,
      picture,
      '\nendstream',
    ],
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
