/*
 * Gives the entry tests a running client whose season, view assets and tutorial records they
 * control. Construction replaces the real services and scripts the first answers; a test may then
 * change those answers before it starts the client. Opening a view goes through the real view
 * manager and waits for the view to appear, so tests work with the same objects as the player.
 */
#pragma once

#include <gmock/gmock.h>

#include <memory>
#include <string>

#include "client/features/collectables/testing/collectables_stage.h"
#include "client/features/collectables/testing/held_view_assets.h"
#include "client/features/tutorials/testing/fake_tutorial_models.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_manager.h"

namespace qs::collectables {

// Implements both tutorial interfaces in one object, so a single instance can replace the two
// services and keep their records together.
struct SeenTutorials final : Object, tutorials::FakeTutorialModel, tutorials::FakeTutorialV3Model {
  void SetTutorialEventIsSeen(tutorials::TutorialEvent tutorial) override {
    // Or-ing keeps the record once it is set, even if another tutorial is reported later.
    IsWelcomeSeen |= tutorial == tutorials::TutorialEvent::CollectablesWelcome;
  }
  void SetCollectablesTutorialSeenFlag(tutorials::TutorialEvent tutorial) override {
    IsWelcomeFlagSet |= tutorial == tutorials::TutorialEvent::CollectablesWelcome;
  }

  bool IsWelcomeSeen = false;
  bool IsWelcomeFlagSet = false;
};

// The whole client in the lobby, with a season of cards.
class EntryFixture : public testing::Test {
 protected:
  static constexpr const char* kUpdates = "* /api/game_updates";
  // The end lies far ahead so that the season stays open during a test. Set 3 is a plain one,
  // while set 4 is special and carries the leaderboard that the season end popup shows.
  inline static const ScriptedAnswer kSeason{.Body = R"({
      "season": {"id": 5, "name": "Summer_A", "end_ts": "2100-01-01T00:00:00Z", "albums": [{"id": 1, "sets": [
          {"id": 3, "items": [{"id": 7}]},
          {"id": 4, "items": [{"id": 9, "category": "special"}], "special_rewards": {"player_limit": 100, "player_rank": 2, "leaderboard": [
              {"rank": 1, "name": "Ada"}, {"rank": 2, "name": "Ben"}]}}]}]},
      "user_albums_status": [{"album_id": 1, "current_set_id": 3}]})"};

  EntryFixture() {
    // These overrides must be in place before the client starts and resolves the services.
    _stage.Container().Instance(_viewAssets).As<ICollectablesViewAssetsManager>().Override();
    _stage.Container().Instance(_tutorials).As<tutorials::ITutorialModel, tutorials::ITutorialV3Model>().Override();
    _stage.Backend().Answer("GET /api/user_flags",
                            {.Body = R"({"flags": {"collectables_album_tutorial_seen": true}})"});
    // Starts without currencies, so an amount such as 700 on screen must come from the test
    // itself.
    _stage.Backend().Answer(kUpdates, {.Body = R"({"user": {"currencies": []}})"});
  }

  template <class View>
  View& Open(const views::CataloguedView& view, views::OpenOptions options = {}) {
    _stage.Get<views::IQuellstarViewManager>().OpenView(view, std::move(options));
    return Reach<View>(view);
  }
  template <class View>
  View& Reach(const views::CataloguedView& view) {
    _stage.WaitForView(*view);
    // The cast is to a reference, so a view of another type throws here instead of giving a null
    // pointer.
    return dynamic_cast<View&>(*_stage.Get<views::IViewManager>().GetLayer(view->LayerId).CurrentView());
  }
  bool IsOpen(const views::CataloguedView& view) { return _stage.IsOpen(*view); }

  // Members are built before the constructor's body runs, which is why the body can already
  // register the two fakes with the stage.
  CollectablesStage _stage{kSeason};
  const std::shared_ptr<HeldViewAssets> _viewAssets = Make<HeldViewAssets>();
  const std::shared_ptr<SeenTutorials> _tutorials = Make<SeenTutorials>();
};

}  // namespace qs::collectables
