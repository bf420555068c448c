/*
 * Checks how documents are saved and opened on a phone and in a browser, what the person is told
 * when that fails, and which uploads are small enough. The service runs against doubles for the
 * file store, the messages, the platform and the session, and its results are read from the calls
 * they receive. The table at the end tests withExtension by itself, without the service.
 */
import { HttpHeaders, HttpResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { DownloadedFiles } from '../device/downloaded-files';
import { FeedbackService } from '../feedback/feedback.service';
import { SessionStore } from '../session/session-store';
import { PlatformInfo } from '../settings/platform-info';
import { FileService, withExtension } from './file.service';

const content = new Blob(['signed']);

/**
 * Leaving out the body gives the default blob, while an explicit null stays null and stands for an
 * empty document. Without a disposition there is no header at all.
 */
function response(disposition?: string, body: Blob | null = content): HttpResponse<Blob> {
  const headers = new HttpHeaders(disposition && { 'Content-Disposition': disposition });
  return new HttpResponse({ body, headers });
}

describe(FileService.name, () => {
  // Shared by the tests, so create() resets them: calls or rejections left over from one test
  // would otherwise show up in the next.
  const files = { save: vi.fn(), open: vi.fn() };
  const feedback = { presentErrorToast: vi.fn(), presentAlert: vi.fn() };

  function create({ isPhone }: { isPhone: boolean }): FileService {
    // Only a phone gets back a place where the file lies, and so something to open.
    files.save.mockReset().mockResolvedValue(isPhone ? 'file:///saved' : undefined);
    files.open.mockReset().mockResolvedValue(undefined);
    feedback.presentErrorToast.mockReset();
    feedback.presentAlert.mockReset();
    const platform = { isPlatformCheckForShareUrl: () => !isPhone };
    const session = { getOrganizationInfo: () => ({ fileUploadSize: 5 }) };
    TestBed.configureTestingModule({
      providers: [
        { provide: DownloadedFiles, useValue: files },
        { provide: FeedbackService, useValue: feedback },
        { provide: PlatformInfo, useValue: platform },
        { provide: SessionStore, useValue: session },
      ],
    });
    return TestBed.inject(FileService);
  }

  // Months count from 0, so this is March 15, the "03-15-2024---14-05-09" of the saved names. Only
  // Date is faked; real timers go on.
  beforeEach(() => vi.useFakeTimers({ now: new Date(2024, 2, 15, 14, 5, 9), toFake: ['Date'] }));
  afterEach(() => vi.useRealTimers());

  // The stamp goes before the last dot, so "my.resume.DOC" keeps its first dot, and a name without
  // an extension gets no stamp. The type is found whatever the case of the extension, and is
  // undefined for an unknown one.
  it.each([
    ['Offer/Letter.pdf', 'Offer_Letter.03-15-2024---14-05-09.pdf', 'application/pdf'],
    ['my.resume.DOC', 'my.resume.03-15-2024---14-05-09.DOC', 'application/msword'],
    ['notes.xyz', 'notes.03-15-2024---14-05-09.xyz', undefined],
    ['report', 'report', undefined],
  ])('saves %s on a phone as %s and opens it as %s', async (given, saved, type) => {
    await create({ isPhone: true }).startFileDownload(response(`attachment; filename="${given}"`));
    expect(files.save).toHaveBeenCalledWith(content, saved);
    expect(files.open).toHaveBeenCalledWith('file:///saved', type);
  });

  // In a browser the slash is still replaced, but the name gets no stamp.
  it('leaves the name to the browser, and opening too', async () => {
    const service = create({ isPhone: false });
    await service.startFileDownload(response('attachment; filename="Offer/Letter.pdf"'));
    expect(files.save).toHaveBeenCalledWith(content, 'Offer_Letter.pdf');
    expect(files.open).not.toHaveBeenCalled();
  });

  it.each([
    ['has no name', response(), 'This document can’t be saved: it has no name.'],
    ['is empty', response('filename="a.pdf"', null), 'This document is empty.'],
  ])('says so when a document %s', async (_, reply, msg) => {
    await create({ isPhone: true }).startFileDownload(reply);
    expect(files.save).not.toHaveBeenCalled();
    expect(feedback.presentErrorToast).toHaveBeenCalledWith({ msg });
  });

  it('tells a document that could not be saved from one that nothing can open', async () => {
    const service = create({ isPhone: true });
    // Must come after create(), which would reset it. It still holds during the second download,
    // whose message shows that the failed save is what gets reported.
    files.open.mockRejectedValue(new Error('Activity not found'));
    // The response has no header, so the name comes from the second argument.
    await service.startFileDownload(response(), 'plan.xyz');
    files.save.mockRejectedValue(new Error('Disk full'));
    await service.startFileDownload(response(), 'plan.xyz');
    expect(feedback.presentErrorToast.mock.calls).toEqual([
      [{ msg: 'No app on this phone can open “plan.xyz”.' }],
      [{ msg: 'Error while downloading file.' }],
    ]);
  });

  it('takes an upload of exactly the agency’s limit and no byte more', async () => {
    const service = create({ isPhone: true });
    // The session's limit of 5 counts megabytes of 1,048,576 bytes: 5,242,880 bytes pass,
    // 5,242,881 don't.
    const limit = 5 * 1_048_576;
    const bytes = (count: number) => new Blob([new Uint8Array(count)]);
    expect(await service.isWithinSizeLimit(bytes(limit))).toBe(true);
    expect(feedback.presentAlert).not.toHaveBeenCalled();
    expect(await service.isWithinSizeLimit(bytes(limit + 1))).toBe(false);
    expect(feedback.presentAlert).toHaveBeenCalledWith(
      expect.objectContaining({ message: 'File size cannot exceed 5 MB.' }),
    );
  });
});

// Given name, type and resulting name. An extension that is recognised stays, even where the type
// says otherwise, as with "BLS.PNG"; after other endings, or a dot within the words, the one of
// the type is added. An empty type leaves the name alone.
it.each([
  ['BLS card', 'image/jpeg', 'BLS card.jpg'],
  ['scan.jfif', 'image/jpeg', 'scan.jfif.jpg'],
  ['signed by Dr. Lee', 'application/pdf', 'signed by Dr. Lee.pdf'],
  ['BLS.PNG', 'image/jpeg', 'BLS.PNG'],
  ['IMG_7.HEIC', 'image/heic', 'IMG_7.HEIC'],
  ['BLS card', '', 'BLS card'],
])('takes “%s” of the type “%s” for “%s”', (name, type, taken) => {
  const file = withExtension(new File(['page'], name, { type }));
  // The four bytes of "page" show that the content has come through the renaming.
  expect(file).toMatchObject({ name: taken, type, size: 4 });
});
