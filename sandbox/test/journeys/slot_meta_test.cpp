/*
 * Follows the counters on the lobby's tiles, whose points decay with time, and the check of names
 * that a player types. The counters are read through the tiles, left to decay in the background
 * and then refreshed, to see that the client's own reckoning agrees with the backend's.
 */
#include "client/features/lobby/data/lobby_tile.h"
#include "client/features/lobby/data/lobby_tiles_provider.h"
#include "client/features/slots/meta/slot_meta_counter.h"
#include "client/features/slots/meta/slot_meta_provider.h"
#include "client/features/slots/player/input_validation.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class SlotMetaJourney : public Journey {
 protected:
  const slots::ISlotMetaCounter& CounterOf(int gameId) {
    const auto counter = _stage.Get<lobby::ILobbyTilesProvider>().GetGameTile(gameId)->SlotMetaCounter();
    // A game without a counter ends the test with a clear message instead of a null dereference.
    if (!counter) throw KeyNotFoundException("The game has no counter");
    _stage.WaitUntil([&] { return !counter->IsLoading(); });
    return *counter;
  }
};

TEST_F(SlotMetaJourney, LoadsTheTilesCountersAndAgreesWithTheBackendAfterTheirDecay) {
  StartToLobby();
  const auto& pet = CounterOf(3);
  const auto& garden = CounterOf(9);
  EXPECT_EQ(pet.FeatureName(), "pet");
  EXPECT_EQ(pet.PointsCount(), 3);
  EXPECT_EQ(garden.TimeLeft(), garden.DecayDuration()) << "paused";
  EXPECT_FALSE(CounterOf(18).IsAvailable());

  const auto requests = CountRequests("GET {host}/meta/counters/pet-2001");
  // Long enough for the pet to lose one of its three points. The client has to work this out
  // itself, as the unchanged number of requests shows.
  StayInBackground(400);
  EXPECT_EQ(pet.PointsCount(), 2);
  EXPECT_EQ(CountRequests("GET {host}/meta/counters/pet-2001"), requests);
  const double petSeconds = pet.TimeLeft().TotalSeconds();
  const double gardenSeconds = garden.TimeLeft().TotalSeconds();

  _stage.Get<slots::ISlotMetaProvider>().RefreshCounters();
  // Must follow the refresh directly, before any wait lets the answers in. CounterOf then waits
  // for the loading, and the fresh times may differ from the decayed ones by two seconds.
  EXPECT_TRUE(pet.IsLoading());
  EXPECT_EQ(CounterOf(3).PointsCount(), 2);
  EXPECT_NEAR(pet.TimeLeft().TotalSeconds(), petSeconds, 2);
  EXPECT_NEAR(CounterOf(9).TimeLeft().TotalSeconds(), gardenSeconds, 2);
}

TEST_F(SlotMetaJourney, RefusesARudeName) {
  StartToLobby();
  auto& validator = _stage.Get<slots::IStringInputValidationOperation>();
  EXPECT_EQ(Await(validator.Validate("Biscuit")), "Biscuit");

  const auto rude = validator.Validate("Darn Cat");
  WaitForWords("This name is not allowed.");
  // The validation stays open while its error is on the screen, and fails only once the player has
  // closed it.
  EXPECT_FALSE(rude.IsDone());
  Tap("ErrorView/_button");
  EXPECT_THROW(Await(rude), Exception);
}

}  // namespace
}  // namespace qs::sandbox
