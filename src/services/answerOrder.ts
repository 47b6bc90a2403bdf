/**
 * Answers overtake each other. Called before each request, this tells of its answer whether it is news: none is once
 * a later request was answered. A later request that fails or hangs makes nothing old.
 *
 *     const isNews = begin();
 *     const { data } = await fetchIt();
 *     if (isNews()) store(data);
 */
export function answerOrder() {
  let begun = 0;
  let answered = 0;
  return () => {
    begun += 1;
    const request = begun;
    return () => {
      if (request < answered) return false;
      answered = request;
      return true;
    };
  };
}
