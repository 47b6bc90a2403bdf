/** Of the course's tabs, whose lists scroll inside the scrolling profile. */
export const COURSE_LIST_HEIGHT = 365;
