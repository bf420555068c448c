import { PICTURES, PICTURES_AND_PDF, refusal, refusalOnIphone } from './upload-rules';

describe('an upload', () => {
  it.each([
    { name: 'Week 12.JPG', accepts: PICTURES, browser: undefined, iphone: undefined },
    { name: 'signed.v2.pdf', accepts: PICTURES_AND_PDF, browser: undefined, iphone: undefined },
    {
      name: 'signed.pdf',
      accepts: PICTURES,
      browser: 'Selected file type is not supported. Only .jpg, .jpeg, .png are supported.',
      iphone: 'Unsupported file format. Please upload: jpg, jpeg, png',
    },
    {
      name: 'IMG_7.HEIC',
      accepts: PICTURES,
      browser: 'Selected file type is not supported. Only .jpg, .jpeg, .png are supported.',
      iphone: 'HEIC is not a supported format. Please upload a supported format: .jpg, .jpeg, .png',
    },
    {
      name: 'pdf',
      accepts: ['pdf'],
      browser: 'Selected file type is not supported. Only .pdf are supported.',
      iphone: 'Unsupported file format. Please upload: pdf',
    },
  ])('takes $name among $accepts, or says why not', ({ name, accepts, browser, iphone }) => {
    expect(refusal(name, accepts)).toBe(browser);
    expect(refusalOnIphone(name, accepts)).toBe(iphone);
  });
});
