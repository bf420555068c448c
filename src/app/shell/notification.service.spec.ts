import { provideHttpClient } from '@angular/common/http';
import { provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { GlobalService } from '@app/core/global.service';
import { NOTICE_WAYS } from '@app/core/notices/notice-ways';
import { SessionStore } from '@app/core/session/session-store';
import { NotificationService } from './notification.service';

const timeout = { owner: 17, isSessionTimeout: true, age: 1000, opened: 0 };

it.each([
  { ...timeout, when: 'its owner signs in after a timeout', opened: 1 },
  { ...timeout, when: 'somebody else signs in', owner: 18 },
  { ...timeout, when: 'its owner had signed out', isSessionTimeout: false },
  { ...timeout, when: 'its owner had gone on with something else', age: 600_000 },
])('a tapped notification is followed $opened times when $when', (row) => {
  localStorage.setItem('ACCESS_TOKEN', 'token');
  localStorage.setItem('userInfo', '{"candidateId":17}');
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(),
      provideHttpClientTesting(),
      { provide: NOTICE_WAYS, useValue: undefined },
    ],
  });
  const notifications = TestBed.inject(NotificationService);
  const performAction = vi.spyOn(notifications, 'performAction').mockResolvedValue();
  const global = TestBed.inject(GlobalService);
  const data = { category: 'SUBMITTALS', candidateId: row.owner };
  const tappedAt = Date.now() - row.age;
  notifications.currentNotificationData = { action: 'SUBMITTALS', data, tappedAt };
  TestBed.inject(SessionStore).ended.next();
  global.isSessionTimeout = row.isSessionTimeout;

  global.signedInSubject.next();
  global.signedInSubject.next();
  expect(performAction).toHaveBeenCalledTimes(row.opened);
  expect(global.isSessionTimeout).toBe(false);
});
