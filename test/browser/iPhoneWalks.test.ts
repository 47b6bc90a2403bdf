// What opens many dialogs, once more on a phone that shows them in turns.
process.env.TEST_PHONE = 'ios';

describe.each(['login', 'firstTicket', 'match', 'watchLive'])('an iPhone: %s', (walk) => {
  require(`./${walk}.test`);
});
