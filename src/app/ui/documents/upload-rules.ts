import { extensionOf } from '@app/core/documents/file.service';

/** File extensions that an upload takes. */
export const PICTURES: readonly string[] = ['jpg', 'jpeg', 'png'];
export const PICTURES_AND_PDF: readonly string[] = [...PICTURES, 'pdf'];

const isPdf = ({ name }: File): boolean => typeOf(name) === 'pdf';
export const isPicture = ({ name }: File): boolean => PICTURES.includes(typeOf(name));

/** Why a file isn't taken; nothing when it is. */
export function refusal(name: string, accepts: readonly string[]): string | undefined {
  if (accepts.includes(typeOf(name))) return undefined;
  const types = accepts.map((type) => `.${type}`).join(', ');
  return `Selected file type is not supported. Only ${types} are supported.`;
}

/** The same for what an iPhone's Files hold, among them pictures in a format of its own. */
export function refusalOnIphone(name: string, accepts: readonly string[]): string | undefined {
  const type = typeOf(name);
  if (accepts.includes(type)) return undefined;
  if (type !== 'heic' && type !== 'heif') {
    return `Unsupported file format. Please upload: ${accepts.join(', ')}`;
  }
  const supported = accepts.includes('pdf') ? '.jpg, .jpeg, .pdf, .docx' : '.jpg, .jpeg, .png';
  return `${type.toUpperCase()} is not a supported format. Please upload a supported format: ${supported}`;
}

/**
 * The name under which the platform stores an uploaded file. It knows pictures as ".png", whatever they hold.
 */
export function uploadName(prefix: string, index: number, file: File): string {
  return `${prefix}${index}${Date.now()}.${isPdf(file) ? 'pdf' : 'png'}`;
}

const typeOf = (name: string) => extensionOf(name).toLowerCase();
