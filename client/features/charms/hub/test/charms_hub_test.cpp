/*
 * Tests the charms hub and its parts against a scripted backend, with a game loader that only
 * records what it is asked to open. A test first edits the data the backend will send, then calls
 * OpenHub, then adds the parts it needs, as the hub comes up without them. From there it selects
 * charms, taps buttons or pushes socket progress, and reads the state of the views. The charms
 * differ on purpose: 1, 3 and 4 are owned, 2 is not.
 */
#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/features/charms/assets/charm_character_asset.h"
#include "client/features/charms/hub/impl/games_to_play.h"
#include "client/features/charms/hub/ui/charms_hub_activation_play.h"
#include "client/features/charms/hub/ui/charms_hub_charms_panel_view.h"
#include "client/features/charms/hub/ui/charms_hub_view.h"
#include "client/features/charms/hub/ui/charms_usage_info_popup.h"
#include "client/features/charms/hub/ui/new_charm_info_view.h"
#include "client/features/charms/models/charm_socket_model.h"
#include "client/features/charms/models/charms_selected_model.h"
#include "client/features/charms/testing/charms_fixture.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "engine/assets/grown.h"

namespace qs::charms {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;
using testing::UnorderedElementsAreArray;
using views::ViewDefinitions;

// Opened keeps the order and the repeats of the calls, so a test can tell one opened game from
// two.
struct Games final : Object, slots::ISlotGameLoader {
  void ExitGame() override {}
  Task<> ExitGameAndOpenLobby() override { return Task<>::FromResult(); }
  void ReloadGame() override {}
  void OpenGame(int gameId) override { Opened.push_back(gameId); }
  void OpenGameFromAnotherLoader(int) override {}

  std::vector<int> Opened;
};

class CharmsHubTest : public CharmsFixture {
 protected:
  CharmsHubTest() {
    // The override has to be in the container before OpenHub creates presenters that inject the
    // loader.
    Container().Instance(_games).As<slots::ISlotGameLoader>().Override();
    ListInLobby(7);
  }

  void ListInLobby(int gameId) {
    const JsonObject game{{"config_type", "game"},
                          {"game_id", gameId},
                          {"internal_name", "alpha"},
                          {"coin_denominations", Json::Parse("[[1]]")}};
    // Replaces the whole list, so after ListInLobby(8) game 7 from the constructor is gone.
    InitData["game_categories"] = JsonArray{JsonObject{{"name", "default"}, {"game_configurations", JsonArray{game}}}};
  }

  void OpenHub() {
    StartWithCharms();
    Get<views::IQuellstarViewManager>().OpenView(ViewDefinitions::CharmsHub);
    _hub = &Current<CharmsHubView>(*ViewDefinitions::CharmsHub);
  }
  // Adds one of the hub's parts, which its skeleton lacks.
  template <class T>
  T& Add(const std::function<void(T&)>& configure = [](T&) {}) {
    const auto original = GrowTemplate<T>();
    T& part = Instantiate(*original->template Get<T>(), &_hub->Owner());
    // Runs before AddSubView, so the part already has its assets when the hub takes it in.
    configure(part);
    _hub->AddSubView(part);
    return part;
  }
  CharmsHubCharmsPanelView& AddPanel() {
    return Add<CharmsHubCharmsPanelView>([](auto& panel) {
      const auto icons = GrowData<CharmsIconAssetProvider>();
      icons->NamePrefix = "";
      // These names match the types of the charms: 1 and 4 are fire, 2 and 3 are air.
      icons->Assets[0]->Name = "fire";
      icons->Assets[1]->Name = "air";
      panel.OwnedCharmIcons = icons;
    });
  }
  void Select(int id) { Get<CharmsSelectedModel>().SetCharmSelected(Charm(id)); }
  int Selected() { return Get<CharmsSelectedModel>().SelectedCharm().Value()->Id(); }
  // What the backend says about a charm from now on.
  void Change(int id, const char* part, const JsonObject& members) {
    // Works on copies from the outside in and then writes each level back; without those
    // assignments the change would be lost. Members that are not named keep their values. Charm
    // ids start at 1 and follow the order of the array, hence the index id - 1. A hub that is
    // already open sees the change only after a refresh.
    JsonArray charms = CharmsData.Items();
    JsonObject charm = charms[id - 1].Members();
    JsonObject changed = charm[part].Members();
    for (const auto& [name, value] : members) changed[name] = value;
    charm[part] = changed;
    charms[id - 1] = charm;
    CharmsData = charms;
  }

  const std::shared_ptr<Games> _games = Make<Games>();
  // Becomes empty once the view is gone, which is how a test notices that the hub has closed.
  Handle<CharmsHubView> _hub;
};

TEST(GamesToPlay, AreThoseOfTheCharmOrPopularOnes) {
  // 40 is not in the lobby and the second 12 is a repeat, so both drop out; the charm's order wins
  // over the lobby's.
  EXPECT_THAT(GamesToPlay({12, 40, 7, 12}, {7, 9, 12}), ElementsAre(12, 7));
  EXPECT_THAT(GamesToPlay({40}, {7, 9, 12}), IsEmpty());
  // Six and seven games lie on either side of the limit from which only three are taken.
  EXPECT_THAT(GamesToPlay({}, {1, 2, 3, 4, 5, 6}), SizeIs(6));
  EXPECT_THAT(GamesToPlay({}, {1, 2, 3, 4, 5, 6, 7}), ElementsAre(4, 5, 6));
}

TEST_F(CharmsHubTest, DescribesTheSelectedCharm) {
  // Gives charm 4 all of its uses, which the last case below relies on.
  Change(4, "user_status", {{"usage", JsonObject{{"current_amount", 5}, {"max_amount", 5}}}});
  OpenHub();
  auto& info = Add<CharmsHubInfoView>();
  EXPECT_FALSE(info.UsesInfoButton->Owner().IsActive()) << "no charm is selected";
  // The bar is the share of fragments, 3/10 = 0.3 and 4/5 = 0.8, and stops at 1 when there are
  // more than needed, as with 12/5. Charm 4 has all its uses, so its bar is full in spite of 0/10,
  // and a label takes the place of the fragment count.
  const struct {
    int Id;
    const char* Fragments;
    float Bar;
    bool HasAllUses;
    const Ref<GameObject>* Logo;
  } cases[] = {
      {1, "3/10", 0.3f, false, &info.AnyMachineLogo},
      {2, "4/5", 0.8f, false, &info.NotOwnedSkillsLabel},
      {3, "12/5", 1, false, &info.AnyMachineLogo},  // its game has no logo
      {4, "0/10", 1, true, &info.AnyMachineLogo},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Id);
    Select(each.Id);
    EXPECT_EQ(info.FragmentsProgressText->GetText(), each.Fragments);
    EXPECT_FLOAT_EQ(info.ProgressSlider->Progress(), each.Bar);
    EXPECT_EQ(info.MaxUsesLabel->IsActive(), each.HasAllUses);
    EXPECT_EQ(info.FragmentsProgressText->Owner().IsActive(), !each.HasAllUses);
    EXPECT_EQ(info.UsesInfoButton->Owner().IsActive(), each.Id != 2);
    for (const auto* logo : {&info.AnyMachineLogo, &info.MissionsMachineLogo, &info.NotOwnedSkillsLabel}) {
      // Compares addresses of the view's members, so exactly one of the three logos has to be
      // active.
      EXPECT_EQ((*logo)->IsActive(), logo == each.Logo);
    }
  }
  Tap(info.UsesInfoButton);
  Tap(Current<CharmsUsageInfoPopupView>(*ViewDefinitions::CharmsUsageInfoPopup).CloseButton);
}

TEST_F(CharmsHubTest, FiltersItsCharms) {
  OpenHub();
  auto& panel = AddPanel();
  // Nobody has selected a charm here; the panel's presenter picks the first one when it is added.
  EXPECT_EQ(Selected(), 1);
  const auto shown = [&] {
    std::vector<int> ids;
    // The filter deactivates icons rather than removing them, so this relies on the search
    // skipping inactive objects.
    for (const auto* each : panel.Owner().GetAllInChildren<CharmsIcon>()) ids.push_back(each->CharmId());
    return ids;
  };
  const struct {
    const char* Type;
    // "water" has no charms and must bring up the message, and the empty type at the end must
    // bring back all that earlier filters hid.
    std::vector<int> Ids;
  } cases[] = {{"fire", {1, 4}}, {"water", {}}, {"air", {2, 3}}, {"", {1, 2, 3, 4}}};
  for (const auto& each : cases) {
    panel.ShowCharmsIconsOfType(each.Type);
    EXPECT_THAT(shown(), UnorderedElementsAreArray(each.Ids)) << each.Type;
    EXPECT_EQ(panel.NoCharmsMessage->IsActive(), each.Ids.empty());
    // Charm 2 is the only one not owned, so its section is visible just when the filter lets charm
    // 2 through.
    EXPECT_EQ(panel.NotOwnedPanelSection->IsActive(), std::ranges::count(each.Ids, 2) > 0);
  }
}

TEST_F(CharmsHubTest, ShowsHowLongACharmRests) {
  Change(3, "user_status", {{"cooldown_end_ts", "2026-03-02T18:00:00Z"}});
  OpenHub();
  const auto& panel = AddPanel();
  const auto resting = [&] {
    std::vector<int> ids;
    for (const auto* each : panel.OwnedCharmsParent->GetAllInChildren<CharmsIcon>()) {
      // A resting charm's icon hides its experience, which serves here as the sign of a cooldown.
      if (!each->ExperienceContainer->IsActive()) ids.push_back(each->CharmId());
    }
    return ids;
  };
  EXPECT_THAT(resting(), ElementsAre(3));

  Charm(1)->UpdateCooldownEndTime(Get<app::IServerTimeProvider>().Time().Now() + TimeSpan::FromHours(1));
  // The test raises the socket model's event itself, as the panel would hear it when a boost ends,
  // and expects the open panel to draw the cooldown anew.
  Get<CharmSocketModel>().CharmStatusChanged(CharmStatusType::InCooldown);
  EXPECT_THAT(resting(), UnorderedElementsAreArray({1, 3})) << "its boost has ended while the screen is open";
}

// The client fetches the catalogue again after a lost answer.
TEST_F(CharmsHubTest, FollowsANewCatalogue) {
  OpenHub();
  auto& panel = AddPanel();
  Select(2);
  // A level makes charm 2 an owned one, which leaves the section for charms that are not owned
  // without any.
  Change(2, "user_status", {{"current_level", 1}});
  Await(Charms().Refresh());
  // Compares the objects, not their ids: the selection has to move on to the charm of the new
  // catalogue. The icons are checked the same way below.
  EXPECT_EQ(Get<CharmsSelectedModel>().SelectedCharm().Value(), Charm(2));
  Step();
  EXPECT_FALSE(panel.NotOwnedPanelSection->IsActive());
  for (const auto* each : panel.OwnedCharmsParent->GetAllInChildren<CharmsIcon>()) {
    EXPECT_EQ(each->Charm(), Charm(each->CharmId()));
    EXPECT_EQ(each->SelectedFrame->IsActive(), each->CharmId() == 2);
  }
}

TEST_F(CharmsHubTest, LetsThePlayerPlayWithACharm) {
  // Charm 1 rests and charm 4 has no uses left, while charm 2 is not owned. So the button is
  // visible for charm 1 only, and can be tapped for none of them.
  Change(1, "user_status", {{"cooldown_end_ts", "2026-03-02T18:00:00Z"}});
  Change(4, "user_status", {{"usage", JsonObject{{"current_amount", 0}, {"max_amount", 5}}}});
  OpenHub();
  auto& play = Add<CharmsHubActivationPlayView>();
  const auto lastError = [this] { return Errors->Reports.empty() ? "" : Errors->Reports.back().Reported.Description; };
  for (const int id : {1, 2, 4}) {
    Select(id);
    // Whether the button can be tapped is worked out when a frame passes, not when the selection
    // changes.
    Step();
    EXPECT_EQ(play.PlayButton->Owner().IsActive(), id == 1) << id;
    EXPECT_FALSE(CanTap(play.PlayButton)) << id;
  }
  Select(3);
  Step();
  // Only the first activation fails, so the same button can be tried again after the error.
  Backend().AnswerOnce(kActivate, {.Status = 400});
  Tap(play.PlayButton);
  WaitUntil([&] { return lastError() == "ERROR_CHARM_ACTIVATE"; });
  EXPECT_FALSE(play.LoadingPanel->IsActive());

  Tap(play.PlayButton);
  // Raises the event directly, past the check that a tap makes, while the activation is still
  // under way. The presenter itself has to ignore it, and likewise the click after the game has
  // opened.
  play.PlayButton->Clicked();
  WaitUntil([&] { return !_games->Opened.empty(); });
  Step();
  play.PlayButton->Clicked();
  EXPECT_THAT(_games->Opened, ElementsAre(7));
  // A new view gets a new presenter, which has not been tapped yet. Charm 3 is active by now, so
  // the game opens without a request, and thus without waiting.
  Add<CharmsHubActivationPlayView>().PlayButton->Clicked();  // on the next visit
  EXPECT_THAT(_games->Opened, ElementsAre(7, 7));
  // One request is the failed activation, the other the successful one.
  EXPECT_THAT(Backend().Sent(kActivate), SizeIs(2)) << "the charm was in the socket already";
}

TEST_F(CharmsHubTest, LetsThePlayerPlayWithAUsedUpCharmUntilItsBoostEnds) {
  for (const int id : {1, 4})
    Change(id, "user_status", {{"usage", JsonObject{{"current_amount", 0}, {"max_amount", 5}}}});
  // A full charge of 150 out of 150 that is completed puts the socket into its boost, with charm 1
  // in it.
  Socket = SocketWith(1, Charge(150, 150, "completed"));
  OpenHub();
  auto& play = Add<CharmsHubActivationPlayView>();
  Select(4);
  EXPECT_FALSE(play.PlayButton->Owner().IsActive()) << "the boost is that of another charm";
  Select(1);
  EXPECT_TRUE(play.PlayButton->Owner().IsActive());
  // The charge starts over, so the boost is finished. The button has to go although the selection
  // stays the same.
  PushProgress(Charge(0, 150, "not_started"));
  EXPECT_FALSE(play.PlayButton->Owner().IsActive());
}

TEST_F(CharmsHubTest, SaysThatThereIsNoGameForACharm) {
  ListInLobby(8);  // it can't be played
  OpenHub();
  auto& play = Add<CharmsHubActivationPlayView>();
  Select(1);
  Step();
  Tap(play.PlayButton);
  WaitUntil([&] { return !Errors->Reports.empty(); });
  // The activation has succeeded and only the search for a game fails, hence the generic error.
  // The charm stays active all the same.
  EXPECT_EQ(Errors->Reports.back().Reported.Description, "ERROR_GENERIC");
  EXPECT_TRUE(Charms().ActiveCharm());
}

TEST_F(CharmsHubTest, ShowsTheCharmOnItsPlatform) {
  Socket = SocketWith(1, Charge(3, 4));
  Change(3, "user_status", {{"cooldown_end_ts", "2026-03-02T18:00:00Z"}});
  OpenHub();
  Select(1);
  EXPECT_TRUE(Is(app::UIState::CharmsHub));
  // 3 of 4 charged is 0.75. The bar belongs to the charm in the socket, so it drops to 0 for charm
  // 3 below.
  EXPECT_FLOAT_EQ(_hub->ChargeBar->Progress(), 0.75f);
  EXPECT_FALSE(_hub->CooldownContainer->IsActive());
  Select(3);
  EXPECT_EQ(_hub->ChargeBar->Progress(), 0);
  EXPECT_TRUE(_hub->CooldownContainer->IsActive());
  Tap(_hub->CloseButton);
  // The view does not have to be gone right after the tap, so the test waits for the handle to
  // empty before it checks the state.
  WaitUntil([&] { return !_hub; });
  EXPECT_FALSE(Is(app::UIState::CharmsHub));
}

TEST_F(CharmsHubTest, LoadsOnlyTheFigureOfTheSelectedCharm) {
  const auto figures = [this] {
    std::vector<std::string> requested;
    // The list holds the requests for other bundles too, so only those for figures are kept.
    std::ranges::copy_if(Bundles->Requested, std::back_inserter(requested),
                         [](const std::string& each) { return each.starts_with("charms/CharmsCharacters/"); });
    return requested;
  };
  OpenHub();
  // The hub alone selects no charm; that happens when the panel is added, and only then may a
  // figure be requested.
  EXPECT_THAT(figures(), IsEmpty());
  AddPanel();
  EXPECT_THAT(figures(), ElementsAre("charms/CharmsCharacters/ember_fire_common_1"));
}

TEST_F(CharmsHubTest, LetsMissingAndRestingCharmsSleep) {
  Socket = SocketWith(1, Charge(3, 4));
  Change(3, "user_status", {{"cooldown_end_ts", "2026-03-02T18:00:00Z"}});
  for (const std::string id : {"ember_fire_common_1", "frost_air_rare_1", "gale_air_common_1"}) {
    const auto figure = GrowData<CharmCharacterAsset>();
    figure->Name = id;
    // Each figure is stored under the asset id of its charm, both as the bundle's last part and as
    // the asset's name within it.
    Bundles->Bundles["CharmsCharacters/" + id][id] = figure;
  }
  // Makes the animator answer each trigger with an event of the same name, which the listeners
  // below record.
  for (const char* each : {"Active", "Sleeping"}) AnimatorScript::Add(AnimatorStimulus::Trigger(each), each);
  OpenHub();
  const struct {
    int Id;
    // Charm 1 is in the socket and awake, charm 2 is not owned and charm 3 rests. One entry each
    // means that a second trigger would fail the test as well.
    std::vector<std::string> Shown;
  } cases[] = {{1, {"Active"}}, {2, {"Sleeping"}}, {3, {"Sleeping"}}};
  for (const auto& each : cases) {
    Select(each.Id);
    // The figure arrives some time after the selection, and there is no animator to listen to
    // before that.
    WaitUntil([&] { return _hub->Character->Character(); });
    std::vector<std::string> shown;
    for (const char* look : {"Active", "Sleeping"}) {
      _hub->Character->Character()->CharmAnimator->AddListener(look, [&shown, look] { shown.push_back(look); });
    }
    Step(5);
    EXPECT_EQ(shown, each.Shown) << each.Id;
  }
}

}  // namespace
}  // namespace qs::charms
