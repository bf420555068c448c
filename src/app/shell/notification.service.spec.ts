import { provideHttpClient } from '@angular/common/http';
import { provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { GlobalService } from '@app/core/global.service';
import { NotificationService } from './notification.service';

it.each([
  { when: 'its owner signs in after a timeout', owner: 17, isSessionTimeout: true, opened: 1 },
  { when: 'somebody else signs in', owner: 18, isSessionTimeout: true, opened: 0 },
  { when: 'its owner had signed out', owner: 17, isSessionTimeout: false, opened: 0 },
])('a tapped notification is followed $opened times when $when', (row) => {
  localStorage.setItem('ACCESS_TOKEN', 'token');
  localStorage.setItem('userInfo', '{"candidateId":17}');
  TestBed.configureTestingModule({
    providers: [provideHttpClient(), provideHttpClientTesting()],
  });
  const notifications = TestBed.inject(NotificationService);
  const performAction = vi.spyOn(notifications, 'performAction').mockResolvedValue();
  const global = TestBed.inject(GlobalService);
  const data = { category: 'SUBMITTALS', candidateId: row.owner };
  notifications.currentNotificationData = { action: 'SUBMITTALS', data };
  global.isSessionTimeout = row.isSessionTimeout;

  global.signedInSubject.next();
  global.signedInSubject.next();
  expect(performAction).toHaveBeenCalledTimes(row.opened);
  expect(global.isSessionTimeout).toBe(false);
});
