import { of, Subject } from 'rxjs';
import { type Page, PagedList } from './paged-list';

const turn = () => new Promise((resolve) => setTimeout(resolve));

/** A platform that answers when the test says so. */
function createSource() {
  const asked: { start: number; reply: Subject<Page<string>> }[] = [];
  const source = (start: number) => {
    const reply = new Subject<Page<string>>();
    asked.push({ start, reply });
    return reply;
  };
  const answer = async (rows: readonly string[], total: number | Promise<number>) => {
    asked.at(-1)?.reply.next({ rows, total });
    await turn();
  };
  const fail = async () => {
    asked.at(-1)?.reply.error(new Error('No network'));
    await turn();
  };
  return { source, answer, fail, starts: () => asked.map(({ start }) => start) };
}

describe(PagedList.name, () => {
  it('asks again for the page that failed, and skips none', async () => {
    const list = new PagedList<string>();
    const { source, answer, fail, starts } = createSource();
    void list.start(source);
    await answer(['a'], 45);
    void list.loadMore();
    await fail();
    expect([list.failed(), list.rows()]).toEqual([true, ['a']]);
    void list.loadMore();
    await answer(['b'], 45);
    void list.loadMore();
    await answer(['c'], 45);
    expect(starts()).toEqual([0, 20, 20, 40]);
    expect([list.failed(), list.isComplete(), list.rows()]).toEqual([false, true, ['a', 'b', 'c']]);
  });

  it('drops what still comes for an earlier search', async () => {
    const list = new PagedList<string>();
    const [travel, staff] = [createSource(), createSource()];
    let countTravel: (total: number) => void = () => undefined;
    void list.start(travel.source);
    await travel.answer(['travel'], new Promise((resolve) => (countTravel = resolve)));
    void list.start(staff.source);
    expect(list.rows()).toBeUndefined();
    countTravel(1);
    await turn();
    await staff.answer(['staff'], 45);
    expect([list.rows(), list.isComplete()]).toEqual([['staff'], false]);
  });

  it('goes on by itself past a page without rows', async () => {
    const list = new PagedList<string>();
    const { source, answer, starts } = createSource();
    void list.start(source);
    await answer([], 25);
    expect(list.rows()).toBeUndefined();
    await answer(['a'], 25);
    expect([starts(), list.rows()]).toEqual([[0, 20], ['a']]);
  });

  it('stops asking when none of the counted rows comes, and goes on when a person wants it', async () => {
    const list = new PagedList<string>();
    const starts: number[] = [];
    const empty = (start: number) => {
      starts.push(start);
      return of({ rows: [], total: 5000 });
    };
    await list.start(empty);
    expect([starts.length, list.failed(), list.isComplete()]).toEqual([5, true, false]);
    await list.loadMore();
    expect(starts.at(5)).toBe(100);
  });

  it('shows the first rows before they are counted, and asks for the number again when that failed', async () => {
    const list = new PagedList<string>();
    const { source, answer } = createSource();
    void list.start(source);
    await answer(['a'], Promise.reject(new Error('No network')));
    expect([list.rows(), list.failed()]).toEqual([['a'], true]);
    void list.loadMore();
    await answer([], 1);
    expect([list.rows(), list.failed(), list.isComplete()]).toEqual([['a'], false, true]);
  });
});
