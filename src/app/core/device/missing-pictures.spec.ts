import { awaitPictures } from './missing-pictures';

awaitPictures();

it.each([
  ['alone', '<img>', '0'],
  ['beside words', '<button><img>Menu</button>', '0'],
  ['that is all a button shows', '<button aria-label="Help"><img></button>', ''],
])('a missing picture %s', (_, html, opacity) => {
  document.body.innerHTML = html;
  const picture = document.querySelector('img');
  picture?.dispatchEvent(new Event('error'));
  expect(picture?.style.opacity).toBe(opacity);
});
