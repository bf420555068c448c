/** The list that an agency's selection or a notification brings: the job search in another dress. */
export const jobBoard = () => import('./search/job-search.page').then((m) => m.JobSearchPage);

/** The jobs that a person has marked, or applied for. */
export const favouriteJobs = () =>
  import('./favourites/favourite-jobs.page').then((m) => m.FavouriteJobsPage);
