import type { HttpResponse } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { format } from 'date-fns';
import { DownloadedFiles } from '../device/downloaded-files';
import { FeedbackService } from '../feedback/feedback.service';
import { SessionStore } from '../session/session-store';
import { PlatformInfo } from '../settings/platform-info';

/** Content types by file extension. */
const MIMETypes: Readonly<Record<string, string>> = {
  txt: 'text/plain',
  docx: 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  doc: 'application/msword',
  pdf: 'application/pdf',
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  bmp: 'image/bmp',
  png: 'image/png',
  xls: 'application/vnd.ms-excel',
  xlsx: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  rtf: 'application/rtf',
  odt: 'application/vnd.oasis.opendocument.text',
  ppt: 'application/vnd.ms-powerpoint',
  pptx: 'application/vnd.openxmlformats-officedocument.presentationml.presentation',
};

/** What a download call answers with `{ observe: 'response', responseType: 'blob' }`. */
export type FileResponse = HttpResponse<Blob>;

/** Documents that the person downloads, and the size of those that are uploaded. */
@Service()
export class FileService {
  private readonly files = inject(DownloadedFiles);
  private readonly feedback = inject(FeedbackService);
  private readonly platform = inject(PlatformInfo);
  private readonly session = inject(SessionStore);

  /** Saves the document and opens it, under its own name when no other is given. */
  async startFileDownload(response: FileResponse, fileName?: string): Promise<void> {
    const ownName = nameInHeader(response);
    const name = fileName || (ownName && this.getFileName(ownName));
    if (!name || !response.body?.size) {
      const msg = name
        ? 'This document is empty.'
        : 'This document can’t be saved: it has no name.';
      return this.feedback.presentErrorToast({ msg });
    }
    await this.downloadDocument(response.body, name.replaceAll('/', '_'));
  }

  async downloadDocument(content: Blob, name: string): Promise<void> {
    let uri: string | undefined;
    try {
      uri = await this.files.save(content, name);
    } catch {
      return this.feedback.presentErrorToast({ msg: 'Error while downloading file.' });
    }
    if (!uri) return;
    try {
      await this.files.open(uri, this.getMIMEtype(extensionOf(name)));
    } catch {
      const msg = `No app on this phone can open “${name}”.`;
      await this.feedback.presentErrorToast({ msg });
    }
  }

  /** On a phone the time of the download goes before the extension; a browser keeps the name. */
  getFileName(name: string): string {
    const extension = extensionOf(name);
    if (this.platform.isPlatformCheckForShareUrl() || !extension) return name;
    const stamp = format(new Date(), 'MM-dd-yyyy---HH-mm-ss');
    return `${name.slice(0, -extension.length)}${stamp}.${extension}`;
  }

  getFileExtension(response: FileResponse, { dot = false } = {}): string {
    const extension = extensionOf(nameInHeader(response) ?? '');
    return dot && extension ? `.${extension}` : extension;
  }

  getMIMEtype(extension: string): string | undefined {
    return MIMETypes[extension.toLowerCase()];
  }

  /** Whether the agency takes a file of this size; the person is told when it doesn't. */
  async isWithinSizeLimit({ size }: Blob): Promise<boolean> {
    const { fileUploadSize: limit } = this.session.getOrganizationInfo();
    if (limit === undefined || size / 1_048_576 <= limit) return true;
    await this.feedback.presentAlert({
      hiderHeader: true,
      message: `File size cannot exceed ${limit} MB.`,
      buttons: ['Okay'],
    });
    return false;
  }
}

function nameInHeader(response: FileResponse): string | undefined {
  return /"([^"]*)"/.exec(response.headers.get('Content-Disposition') ?? '')?.[1];
}

/** Without its dot; empty for a name that has none. */
export function extensionOf(name: string): string {
  return /\.([^.]*)$/.exec(name)?.[1] ?? '';
}

/** Named so that it can be told and opened again: a phone may call a photo "BLS card" or "scan.jfif". */
export function withExtension(file: File): File {
  if (Object.hasOwn(MIMETypes, extensionOf(file.name).toLowerCase())) return file;
  const [extension] = Object.entries(MIMETypes).find(([, type]) => type === file.type) ?? [];
  return extension ? new File([file], `${file.name}.${extension}`, { type: file.type }) : file;
}
