import type { Page } from '@playwright/test';
import { dayNumber } from '../sandbox/data/dates.ts';
import { NotificationsScreen } from './screens/notifications.ts';
