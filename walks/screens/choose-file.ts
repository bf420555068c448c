import type { FileChooser, Locator } from '@playwright/test';

/** Taps a button and gives this file to the chooser that it opens. */
export async function chooseFile(
  button: Locator,
  file: Parameters<FileChooser['setFiles']>[0],
): Promise<void> {
  const page = button.page();
  const chooser = page.waitForEvent('filechooser');
  await button.click();
  // A button drops a tap within three seconds of the last one: no person has chosen a file by then.
  const isOpen = chooser.then(() => true);
  const isDropped = page.waitForTimeout(3000).then(() => false);
  if (!(await Promise.race([isOpen, isDropped]))) await button.click();
  await (await chooser).setFiles(file);
}
