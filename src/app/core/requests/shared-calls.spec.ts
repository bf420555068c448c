import { HttpClient, provideHttpClient, withInterceptors } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { inject } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { askAhead } from './ask-ahead';
import { SharedCalls } from './shared-calls';

function setUp() {
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(
        withInterceptors([(request, next) => inject(SharedCalls).intercept(request, next)]),
      ),
      provideHttpClientTesting(),
    ],
  });
  const http = TestBed.inject(HttpClient);
  const seen: unknown[] = [];
  const get = () => http.get('/profile').subscribe({ next: (reply) => seen.push(reply) });
  return { http, get, seen, server: TestBed.inject(HttpTestingController) };
}

it('asks once for what several want in the same moment, and anew after it or after a change', () => {
  vi.useFakeTimers();
  const { http, get, seen, server } = setUp();
  get();
  get();
  server.expectOne('/profile').flush('first');
  expect(seen).toEqual(['first', 'first']);

  get();
  vi.advanceTimersByTime(1000);
  get();
  expect(server.match('/profile')).toHaveLength(2);

  get();
  http.post('/profile', {}).subscribe(() => get());
  server.expectOne({ method: 'POST' }).flush('saved');
  expect(server.match('/profile')).toHaveLength(1);
  vi.useRealTimers();
});

it('gives what was asked for ahead to the first who wants it, and its failure', async () => {
  const { http, server } = setUp();
  const ask = askAhead(() => http.get('/profile'));
  server.expectOne('/profile').flush(null, { status: 500, statusText: '-' });
  await expect(ask()).rejects.toMatchObject({ status: 500 });
  const second = ask();
  server.expectOne('/profile').flush('second');
  expect(await second).toBe('second');
});
