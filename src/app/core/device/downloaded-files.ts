import { Service } from '@angular/core';
import { isAndroid, isNativeApp } from './device-platform';

const FOLDER = 'downloadedFiles';
/** Bytes that cross the bridge to the phone at once; a whole document would freeze the screen. */
const PIECE = 768 * 1024;

/** The plugin, and the one folder that an iPhone's backup leaves out. */
async function privateFolder() {
  const { Directory, Filesystem } = await import('@capacitor/filesystem');
  return { directory: Directory.LibraryNoCloud, Filesystem };
}

/** Documents for the person: a phone keeps the newest one and opens it, a browser saves each itself. */
@Service()
export class DownloadedFiles {
  /** Where the phone's viewer finds the file; none in a browser, which needs no viewer. */
  async save(content: Blob, name: string): Promise<string | undefined> {
    if (!isNativeApp) {
      downloadInBrowser(content, name);
      return undefined;
    }
    const { directory, Filesystem } = await privateFolder();
    await emptyFolder();
    const path = `${FOLDER}/${name}`;
    await Filesystem.writeFile({ path, directory, data: '' });
    for (let start = 0; start < content.size; start += PIECE) {
      const data = await toBase64(content.slice(start, start + PIECE));
      await Filesystem.appendFile({ path, directory, data });
    }
    return (await Filesystem.getUri({ path, directory })).uri;
  }

  /** The newest document goes with the person who downloaded it. A browser keeps none. */
  clear(): Promise<void> {
    return removeFolder();
  }

  /** Fails when the phone has no app for this type of file. */
  async open(uri: string, contentType: string | undefined): Promise<void> {
    const { FileOpener } = await import('@capacitor-community/file-opener');
    const filePath = isAndroid ? `${uri}#toolbar=0` : uri;
    await FileOpener.open({ filePath, ...(contentType && { contentType }) });
  }
}

async function emptyFolder(): Promise<void> {
  await removeFolder();
  const { directory, Filesystem } = await privateFolder();
  await Filesystem.mkdir({ path: FOLDER, directory });
}

async function removeFolder(): Promise<void> {
  const { directory, Filesystem } = await privateFolder();
  // There is none before the first download.
  await Filesystem.rmdir({ path: FOLDER, directory, recursive: true }).catch(() => undefined);
}

function downloadInBrowser(content: Blob, name: string): void {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(content);
  link.download = name;
  link.click();
  // The browser reads the address a moment after the click.
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
}

function toBase64(content: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => {
      const address = reader.result as string;
      resolve(address.slice(address.indexOf(',') + 1));
    };
    reader.onerror = () => reject(reader.error ?? new Error('The file could not be read.'));
    reader.readAsDataURL(content);
  });
}
