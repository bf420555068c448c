import { apiPath } from './api-paths';

describe(apiPath.name, () => {
  it('keeps whatever a person typed inside its own segment', () => {
    expect(apiPath('/api/v1/', 'validate', '../a b?c#d@e.test')).toBe(
      '/api/v1/validate/..%2Fa%20b%3Fc%23d%40e.test',
    );
  });

  it.each([undefined, null, '', '.', '..'])('refuses %o for an id', (id) => {
    expect(() => apiPath('/api', 'candidates', id)).toThrow();
  });
});
