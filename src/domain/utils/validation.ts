/**
 * Checks of entered values and ids, each giving true or false. The groups around the halves of the
 * address pattern keep their alternatives apart when the halves are joined at the @.
 */
const LOCAL_PART = /(?:[^<>()[\]\\.,;:\s@"]+(?:\.[^<>()[\]\\.,;:\s@"]+)*|"[^\n\r\u2028\u2029]+")/;
const DOMAIN = /(?:\[\d{1,3}(?:\.\d{1,3}){3}\]|(?:[A-Za-z0-9-]+\.)+[A-Za-z]{2,})/;
const EMAIL = new RegExp(`^${LOCAL_PART.source}@${DOMAIN.source}$`);

export const isValidEmail = (text: string) => EMAIL.test(text);

export const validateEmailAddress = (value: unknown) => isValidEmail(String(value).toLowerCase());

/**
 * The text "012345" passes; the number 12345 has five digits and fails.
 */
export const validateVerificationCode = (value: unknown) => /^[0-9]{6}$/.test(String(value));

/** The backend writes "no id" as nothing or as all zeros. */
export const EMPTY_GUID = '00000000-0000-0000-0000-000000000000';
export const isNullOrEmptyGuid = (id: string | null | undefined) => !id || id === EMPTY_GUID;

export const UserIsInRole = (role: string, roles: readonly string[]) => roles.includes(role);
