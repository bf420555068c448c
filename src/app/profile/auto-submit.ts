export { AutoSubmitComponent } from './auto-submit/auto-submit.component';
