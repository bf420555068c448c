import { TestBed } from '@angular/core/testing';
import { NetworkStatus } from '../device/network-status';
import { GlobalService } from '../global.service';
import { whenPlatformIsBack } from './platform-back';

it('asks again once the network is back, and once a maintenance is over', () => {
  const ask = vi.fn();
  const global = TestBed.inject(GlobalService);
  const { connected } = TestBed.inject(NetworkStatus);
  const times = () => {
    TestBed.tick();
    return ask.mock.calls.length;
  };
  connected.set(false);
  TestBed.runInInjectionContext(() => whenPlatformIsBack(ask));
  expect(times()).toBe(0);
  connected.set(true);
  expect(times()).toBe(1);
  global.appMaintenanceInprogress = true;
  expect(times()).toBe(1);
  global.appMaintenanceInprogress = false;
  expect(times()).toBe(2);
});
