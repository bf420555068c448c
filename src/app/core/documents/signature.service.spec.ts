import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { NavigationStart, Router } from '@angular/router';
import { Subject } from 'rxjs';
import { FeedbackService } from '../feedback/feedback.service';
import { Loaders } from '../feedback/loaders';
import { OverlayService } from '../feedback/overlay.service';
import { OverlayControllers } from '../feedback/overlay-controllers';
import type { SertifiDocument } from './sertifi-document';
import { SignatureService } from './signature.service';

describe(SignatureService.name, () => {
  const feedback = { presentAlert: vi.fn() };
  const loaders = { presentLoader: vi.fn(() => Promise.resolve()), dismissLoader: vi.fn() };
  const toast = { present: () => Promise.resolve(), dismiss: () => Promise.resolve(true) };
  const toasts = () => Promise.resolve({ create: () => Promise.resolve(toast) });
  const openBrowser = vi.fn<OverlayService['openBrowser']>();
  const signed = vi.fn();
  const link = 'https://sign.test/1';
  let navigation: Subject<unknown>;
  let service: SignatureService;
  let server: HttpTestingController;

  beforeEach(() => {
    vi.useFakeTimers();
    vi.clearAllMocks();
    openBrowser.mockResolvedValue(true);
    navigation = new Subject();
    localStorage.setItem('userInfo', '{"candidateId":17}');
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: FeedbackService, useValue: feedback },
        { provide: Loaders, useValue: loaders },
        { provide: OverlayControllers, useValue: { toasts } },
        { provide: OverlayService, useValue: { openBrowser } },
        { provide: Router, useValue: { events: navigation } },
      ],
    });
    service = TestBed.inject(SignatureService);
    server = TestBed.inject(HttpTestingController);
  });
  afterEach(() => vi.useRealTimers());

  const bls = (): SertifiDocument => ({
    label: 'BLS',
    sertifiLink: link,
    sertifiSignatureId: 's1',
    jobSubmittalId: 8,
  });
  const sign = (document: SertifiDocument) =>
    service.signDocument(Promise.resolve(document)).subscribe(signed);
  const closeSigningPage = () => openBrowser.mock.lastCall?.[1]?.();
  const passed = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);
  const answer = async (ids: string[]) => {
    server.expectOne(({ url }) => url.endsWith('/jobsubmittals/8/signed')).flush({ ids });
    await passed(0);
  };

  it('asks after 2 seconds, then every 5, until the signature is there', async () => {
    sign(bls());
    expect(await openBrowser.mock.lastCall?.[0]).toBe(link);
    await passed(60);
    closeSigningPage();
    await passed(1.9);
    server.verify();
    await passed(0.2);
    await answer([]);
    await passed(4.8);
    server.verify();
    await passed(0.3);
    loaders.dismissLoader.mockImplementation(() => expect(signed).not.toHaveBeenCalled());
    await answer(['s1']);
    expect(loaders.dismissLoader).toHaveBeenCalledOnce();
    expect(signed).toHaveBeenCalledOnce();
    await passed(60);
    server.verify();
  });

  it('tells after the fifth answer that the signature is missing', async () => {
    sign(bls());
    closeSigningPage();
    await passed(2);
    for (let count = 1; count <= 5; count++) {
      await answer([]);
      expect(loaders.presentLoader).toHaveBeenCalledTimes(count < 4 ? 1 : 2);
      if (count < 5) await passed(5);
    }
    expect(feedback.presentAlert).toHaveBeenCalledWith(
      expect.objectContaining({
        header: 'Oops, your Signature is Missing!',
        message: expect.stringContaining('Your BLS isn’t signed yet.') as string,
      }),
    );
    expect(signed).not.toHaveBeenCalled();
  });

  it.each([
    ['the person goes to another page', () => navigation.next(new NavigationStart(1, '/home'))],
    [
      'an answer fails',
      () => server.expectOne({ method: 'POST' }).flush(null, { status: 500, statusText: 'Down' }),
    ],
  ])('stops asking, without a word, when %s', async (_, end) => {
    sign(bls());
    closeSigningPage();
    await passed(2);
    end();
    await passed(60);
    server.match({ method: 'POST' }).forEach((call) => expect(call.cancelled).toBe(true));
    server.verify();
    expect(loaders.dismissLoader).toHaveBeenCalledOnce();
    expect(feedback.presentAlert).not.toHaveBeenCalled();
    expect(signed).not.toHaveBeenCalled();
  });

  it('asks for a link where there is none, and explains when the browser blocks its page', async () => {
    openBrowser.mockResolvedValue(false);
    sign({ label: 'BLS', candidateCredentialId: 5 });
    // In the tap itself: a phone's browser lets no page open when the reply is there.
    expect(openBrowser).toHaveBeenCalledOnce();
    await passed(0);
    const request = server.expectOne(({ url }) => url.endsWith('/compliance/candidates/17'));
    expect(request.request.body).toEqual({ id: 5, type: 'CANDIDATE_CREDENTIAL' });
    request.flush({ link, sertifiSignatureId: 's1' });
    await passed(60);
    expect(await openBrowser.mock.lastCall?.[0]).toBe(link);
    expect(feedback.presentAlert).toHaveBeenCalledExactlyOnceWith(
      expect.objectContaining({ message: expect.stringContaining('pop-ups') as string }),
    );
  });

  it.each([
    {
      reply: 'a refusal',
      body: { errorMessage: 'Expired form' },
      status: 400,
      told: 'Expired form',
    },
    { reply: 'no link', body: null, status: 200, told: '“BLS” can’t be signed right now' },
    {
      reply: 'a link without https',
      body: { link: 'http://sign.test/1', sertifiSignatureId: 's1' },
      status: 200,
      told: '“BLS” can’t be signed right now',
    },
  ])('tells of $reply in place of a signing page', async ({ body, status, told }) => {
    openBrowser.mockImplementation(async (address) => Boolean(await address));
    sign({ label: 'BLS', candidateCertificateId: 6, sertifiLink: '' });
    await passed(0);
    server.expectOne({ method: 'POST' }).flush(body, { status, statusText: '-' });
    await passed(60);
    expect(feedback.presentAlert).toHaveBeenCalledExactlyOnceWith(
      expect.objectContaining({ message: expect.stringContaining(told) as string }),
    );
  });

  it('leaves a document without signature id to the caller’s fresh list', async () => {
    sign({ label: 'Rider', sertifiLink: link });
    closeSigningPage();
    await passed(2);
    expect(signed).toHaveBeenCalledOnce();
    server.verify();
  });
});
