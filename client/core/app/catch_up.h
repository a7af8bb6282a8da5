#pragma once

#include <string_view>

namespace qs::app {

// Makes up for what the client has missed: a response that was lost, a push event that came while the channel was
// closed, a fetch that failed. It hears of missed responses and of the push channel by itself. What it fetches again is
// listed with CatchUpStep.
class ICatchUp {
 public:
  virtual ~ICatchUp() = default;

  // The backend may have changed anything that the player owns. All of it is fetched as soon as no round runs, once for
  // many calls, and again if that fails.
  virtual void FetchEverything() = 0;
  // The same for the steps of one route.
  virtual void Fetch(std::string_view route) = 0;
  // The same for the items that are allocated to the player. The counters stay as they are: he has missed nothing, and
  // a reward may be about to fly to them.
  virtual void FetchItems() = 0;
  // Sets the counters to the backend's balances, at once or as soon as no round runs, nothing flies and no popup counts
  // by itself. This also happens a moment after the last popup has closed, so a popup that is replaced need not count.
  virtual void ShowBalances() = 0;
};

}  // namespace qs::app
