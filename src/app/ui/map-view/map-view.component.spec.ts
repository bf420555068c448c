import { TestBed } from '@angular/core/testing';
import { GlobalService } from '@app/core/global.service';
import type { MapPosition, MarkerOptions } from '@app/core/maps/maps-api';
import { MapsLoader } from '@app/core/maps/maps-loader';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { MapViewComponent } from './map-view.component';

/** Draws nothing, but remembers what stands where. */
class Marker {
  static all: Marker[] = [];
  static get shown(): Marker[] {
    return Marker.all.filter((each) => each.isShown);
  }

  private isShown = true;
  position: MapPosition;
  tap: () => void = () => undefined;

  constructor(readonly options: MarkerOptions) {
    this.position = options.position;
    Marker.all.push(this);
  }
  setMap(): void {
    this.isShown = false;
  }
  setPosition(position: MapPosition): void {
    this.position = position;
  }
  setZIndex(): void {
    // Not seen here.
  }
  addListener(_: string, run: () => void): void {
    this.tap = run;
  }
}

class InfoWindow {
  static openAt: Marker | undefined;

  constructor(options: { content: HTMLElement }) {
    document.body.append(options.content);
  }
  open({ anchor }: { anchor: Marker }): void {
    InfoWindow.openAt = anchor;
  }
  close(): void {
    InfoWindow.openAt = undefined;
  }
}

const maps = {
  Map: class {
    getZoom = () => 10;
    fitBounds = () => undefined;
    addListener = () => undefined;
  },
  LatLngBounds: class {
    extend = () => this;
  },
  Polyline: class {
    setMap = () => undefined;
  },
  Size: Object,
  Animation: { DROP: 2 },
  Marker,
  InfoWindow,
};

const jobs = (count: number) =>
  Array.from({ length: count }, (_, index) => ({
    jobId: index,
    clientName: `Hospital ${index}`,
    latitude: 30 + index / 2,
    longitude: -100,
  }));

describe('the map view', () => {
  async function open(inputs: Record<string, unknown>) {
    Marker.all = [];
    TestBed.configureTestingModule({
      providers: [
        { provide: IonModalToken, useValue: {} },
        { provide: MapsLoader, useValue: { getGoogleMaps: () => Promise.resolve(maps) } },
        { provide: LocalStorageService, useValue: {} },
      ],
    });
    const fixture = TestBed.createComponent(MapViewComponent);
    for (const [name, value] of Object.entries({ getSelectedJobs: false, ...inputs })) {
      fixture.componentRef.setInput(name, value);
    }
    fixture.componentInstance.ionViewWillEnter();
    await vi.waitFor(() => expect(Marker.shown.length).toBeGreaterThan(0));
    const button = (text: string) =>
      [...document.querySelectorAll('button')].find((each) => each.textContent.includes(text));
    return { fixture, button };
  }

  it('marks each job of a growing list once and offers more while there are more', async () => {
    const { fixture, button } = await open({ selectedJobs: jobs(20), isShowMore: true });
    for (const [loaded, hasMore] of [
      [40, true],
      [45, false],
    ] as const) {
      button('Load More')?.click();
      await fixture.whenStable();
      expect(button('Load More')?.disabled).toBe(true);
      TestBed.inject(GlobalService).mapJobSubject.next({ jobList: jobs(loaded), jobCount: 45 });
      await fixture.whenStable();
      expect(Marker.shown).toHaveLength(loaded);
      expect(button('Load More')?.disabled).toBe(hasMore ? false : undefined);
    }
  });

  it('leads to the details once, however often the window was opened', async () => {
    const onViewJobDetails = vi.fn();
    const [job] = jobs(1);
    const { fixture, button } = await open({
      selectedJobs: [job],
      isFromListView: true,
      onViewJobDetails,
    });
    for (let time = 0; time < 3; time++) {
      Marker.shown[0]?.tap();
      await fixture.whenStable();
    }
    expect(InfoWindow.openAt).toBe(Marker.shown[0]);
    button('View Job Details')?.click();
    expect(onViewJobDetails.mock.calls).toEqual([[job]]);
  });

  it('spreads jobs of one place before it tells about one of them', async () => {
    const [job] = jobs(1);
    const { fixture } = await open({ selectedJobs: [job, job] });
    const [first, second] = Marker.shown;
    first?.tap();
    await fixture.whenStable();
    expect(InfoWindow.openAt).toBeUndefined();
    expect(first?.position).not.toEqual(second?.position);

    second?.tap();
    await fixture.whenStable();
    expect(InfoWindow.openAt).toBe(second);
  });
});
