import type { Env, Hono } from 'hono';
import { randomUUID } from 'node:crypto';
import { askedToSign } from './compliance.ts';
import { type Call, file, found, type Routes } from './service.ts';
import { page } from './static.ts';
import { offerDocument } from './submittals.ts';
import type { World } from './world.ts';

const documents = '/document-service/v1/sertifi';

/** Asks for the signature of an offer's document; none when it is another one. */
function signOffer(call: Call<{ id: number }>) {
  const document = offerDocument(call, call.body.id);
  if (!document) return undefined;
  const request = requestSignature(call.world, document.credentialName);
  document.sertifiSignatureId = request.sertifiSignatureId;
  return request;
}

/** Asks for a signature and answers the link to the page where it is given. */
function requestSignature(world: World, title: string) {
  const signatureId = randomUUID();
  world.signatures.set(signatureId, { title, signed: false });
  return { link: `${world.url}/signing/${signatureId}`, sertifiSignatureId: signatureId };
}

/** Signing links, which of the documents are signed, and files. */
export const documentRoutes: Routes = {
  [`POST ${documents}/vask/compliance/candidates/:candidate`]: (
    call: Call<{ id: number; type: string }>,
  ) => {
    const offer = signOffer(call);
    if (offer) return offer;
    const requirement = askedToSign(call);
    const request = requestSignature(call.world, requirement?.label ?? 'Application form');
    if (requirement) requirement.sertifiSignatureId = request.sertifiSignatureId;
    return request;
  },

  [`POST ${documents}/rider/dealSheet/:id/candidates/:candidate`]: (call: Call<{ id: number }>) =>
    signOffer(call) ?? requestSignature(call.world, 'Contract rider'),

  // The id may be the word "undefined" or "null": documents of no application are asked for so.
  [`POST ${documents}/compliance/jobsubmittals/:id/signed`]: ({
    world,
    body,
  }: Call<{ ids: string[] }>) => ({
    ids: body.ids.filter((id) => world.signatures.get(id)?.signed),
  }),

  'GET /orviamobile-api/v2/candidates/:candidate/rider/:id': ({ candidate, params }) => {
    const { clientName } = found(
      candidate.assignments.find((each) => String(each.riderDocumentId) === params.id),
      'rider',
    );
    return file(pdf(`Contract rider: ${clientName}`), 'rider.pdf', 'application/pdf');
  },
};

/** The e-signature service's pages: a document, and a button that signs it. */
export function serveSigningPages<Bindings extends Env>(app: Hono<Bindings>, world: World): void {
  app.on(['GET', 'POST'], '/signing/:id', (context) => {
    const document = world.signatures.get(context.req.param('id'));
    if (!document) return context.notFound();
    if (context.req.method === 'POST') document.signed = true;
    const content = document.signed
      ? '<p>Signed. You can close this window.</p>'
      : '<p>Please read and sign.</p><form method="post"><button>Sign</button></form>';
    return context.html(page(document.title, content));
  });
}

/** The smallest document that a viewer opens: one page with a few lines. */
export function pdf(...lines: readonly string[]): string {
  const shown = lines.map((line) => `(${line.replaceAll(/[^ -~]|[()\\]/g, ' ')}) Tj T*`);
  const text = `BT /F1 14 Tf 24 TL 60 720 Td ${shown.join(' ')} ET`;
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 612 792] /Contents 4 0 R /Resources << /Font << /F1 5 0 R >> >> >>',
    `<< /Length ${text.length} >>\nstream\n${text}\nendstream`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>',
  ];
  let document = '%PDF-1.4\n';
  const offsets = objects.map((object, index) => {
    const offset = document.length;
    document += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return `${String(offset).padStart(10, '0')} 00000 n \n`;
  });
  const count = objects.length + 1;
  return `${document}xref\n0 ${count}\n0000000000 65535 f \n${offsets.join('')}trailer\n<< /Size ${count} /Root 1 0 R >>\nstartxref\n${document.length}\n%%EOF\n`;
}
