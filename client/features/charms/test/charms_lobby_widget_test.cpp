/*
 * Follows the charms button through the conditions for showing it. Doubles replace the tutorial
 * model and the opening command, so the test decides what has been seen and records where a tap
 * leads. Each step changes one condition and refreshes the model before looking.
 */
#include "client/features/charms/ui/charms_lobby_widget.h"

#include <gtest/gtest.h>

#include "client/core/app/persistent_store_model.h"
#include "client/features/charms/testing/charms_stage.h"
#include "client/features/tutorials/testing/fake_tutorial_models.h"

namespace qs::charms {
namespace {

// Gives the same answer for every tutorial event.
struct WelcomeTutorial final : Object, tutorials::FakeTutorialModel {
  bool IsTutorialSeen(tutorials::TutorialEvent) const override { return IsSeen; }
  bool IsSeen = false;
};
// Records the source and destination of each call instead of opening a screen.
struct OpenedCharms final : Object, ILoadAndOpenCharmsCommand {
  void Execute(std::string source, CharmsDestinationView destination) override {
    Calls.push_back(source + " " + std::string(EnumName(destination)));
  }
  std::vector<std::string> Calls;
};

// On the game screen, since the lobby's own button leads to the charms.
TEST(CharmsLobbyWidget, LeadsToTheCharmsOnceThePlayerMayHaveThem) {
  CharmsStage stage;
  const auto tutorial = Make<WelcomeTutorial>();
  const auto opened = Make<OpenedCharms>();
  // Bound before the client starts, and only for the model, so other users of the interface keep
  // their own.
  stage.Container().Instance(tutorial).As<tutorials::ITutorialModel>().OnlyInto<CharmsModel>();
  stage.Container().Instance(opened).As<ILoadAndOpenCharmsCommand>().OnlyInto<CharmsLobbyWidgetPresenter>();
  stage.AddToScreen<CharmsLobbyWidgetView>();
  // Keeps the stage's charms for later and lets the client start with an empty catalogue.
  const Json charms = std::exchange(stage.CharmsData, JsonArray());
  stage.StartToGame();
  stage.Get<app::IPersistentStoreModel>().AddOrUpdateKeyAndValue("UniqueSessionCount", 1);  // the lobby has added two
  auto& widget = stage.Shown<CharmsLobbyWidgetView>();
  // Refreshes first, since the widget follows the model. It also checks that badge and button
  // appear together.
  const auto isShown = [&] {
    stage.Await(stage.Charms().Refresh());
    EXPECT_EQ(widget.LobbyButton->Owner().IsActive(), widget.NotificationBadge->IsActive());
    return widget.LobbyButton->Owner().IsActive();
  };
  EXPECT_FALSE(isShown()) << "there are no charms";
  stage.CharmsData = charms;
  EXPECT_FALSE(isShown()) << "the tutorial of the first session runs";
  tutorial->IsSeen = true;
  EXPECT_TRUE(isShown());
  stage.Tap(widget.LobbyButton);
  EXPECT_EQ(opened->Calls, std::vector<std::string>{"lobby HUB"});
}

}  // namespace
}  // namespace qs::charms
