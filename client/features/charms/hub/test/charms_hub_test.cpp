#include "client/core/app/ui_state_model.h"
#include "client/features/charms/hub/impl/games_to_play.h"
#include "client/features/charms/hub/ui/charms_hub_activation_play.h"
#include "client/features/charms/hub/ui/charms_hub_charms_panel_view.h"
#include "client/features/charms/hub/ui/charms_hub_view.h"
#include "client/features/charms/hub/ui/charms_usage_info_popup.h"
#include "client/features/charms/hub/ui/new_charm_info_view.h"
#include "client/features/charms/models/charm_socket_model.h"
#include "client/features/charms/models/charms_selected_model.h"
#include "client/features/charms/testing/charms_client.h"
#include "client/features/slots/slot_game_loader.h"
#include "engine/assets/grown.h"

namespace qs::charms {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;
using testing::UnorderedElementsAre;
using testing::UnorderedElementsAreArray;
using views::ViewDefinitions;

struct Games final : Object, slots::ISlotGameLoader {
  void ExitGame() override {}
  Task<> ExitGameAndOpenLobby() override { return Task<>::FromResult(); }
  void ReloadGame() override {}
  void OpenGame(int gameId) override { Opened.push_back(gameId); }
  void OpenGameFromAnotherLoader(int) override {}

  std::vector<int> Opened;
};

class CharmsHubTest : public testing::Test, protected CharmsClient {
 protected:
  CharmsHubTest() { Container().Instance(_games).As<slots::ISlotGameLoader>().Override(); }

  // Games of the lobby that are played in landscape.
  void AddGames(const std::vector<int>& ids) {
    JsonArray tiles;
    for (const int id : ids) {
      const JsonObject provider{{"game_id", id}, {"display_mode", "landscape"}};
      AddGame(JsonObject{{"provider_data", provider}, {"game_set_data", JsonObject{{"set_game_id", id}}}});
      tiles.push_back(JsonObject{{"config_type", "game"},
                                 {"game_id", id},
                                 {"internal_name", "g" + std::to_string(id)},
                                 {"coin_denominations", Json::Parse("[[1]]")}});
    }
    InitData["game_categories"] = JsonArray{JsonObject{{"name", "default"}, {"game_configurations", tiles}}};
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
    configure(part);
    _hub->AddSubView(part);
    return part;
  }
  CharmsHubCharmsPanelView& AddPanel() {
    return Add<CharmsHubCharmsPanelView>([](auto& panel) {
      const auto icons = GrowData<CharmsIconAssetProvider>();
      icons->NamePrefix = "";
      icons->Assets[0]->Name = "luck";
      icons->Assets[1]->Name = "power";
      panel.OwnedCharmIcons = icons;
    });
  }
  void Select(int id) { Get<CharmsSelectedModel>().SetCharmSelected(Charms().GetCharm(id)); }
  int Selected() { return Get<CharmsSelectedModel>().SelectedCharm().Value()->Id(); }

  const std::shared_ptr<Games> _games = Make<Games>();
  Handle<CharmsHubView> _hub;
};

TEST(GamesToPlay, AreThoseOfTheCharmOrPopularOnes) {
  EXPECT_THAT(GamesToPlay({12, 40, 7, 12}, {7, 9, 12}), ElementsAre(12, 7));
  EXPECT_THAT(GamesToPlay({40}, {7, 9, 12}), IsEmpty());
  EXPECT_THAT(GamesToPlay({}, {1, 2, 3, 4, 5, 6}), SizeIs(6));
  EXPECT_THAT(GamesToPlay({}, {1, 2, 3, 4, 5, 6, 7}), ElementsAre(4, 5, 6));
}

TEST_F(CharmsHubTest, TellsHowFarThePlayerIsWithACharm) {
  const struct {
    SampleCharm Charm;
    int UsePrice;
    const char* Text;
    float Bar;
    bool HasAllUses;
  } cases[] = {
      {{.Fragments = 4, .Uses = 3}, 10, "4/10", 1, true},
      {{.Fragments = 4, .Uses = 1}, 10, "4/10", 0.4f, false},
      {{.Fragments = 4, .Uses = 1}, 0, "4/0", 0, false},
      {{.Level = 0, .Fragments = 6, .Uses = 0}, 10, "6/20", 0.3f, false},
  };
  OpenHub();
  auto& info = Add<CharmsHubInfoView>();
  for (const auto& each : cases) {
    Offer({each.Charm});
    const auto refresh = Charms().Refresh();
    WaitUntil([&] { return refresh.IsDone(); });
    const auto& charm = Charms().Charms().front();
    charm->SetFragmentsNeededPerUsePurchase(each.UsePrice);
    Get<CharmsSelectedModel>().SetCharmSelected(charm);
    EXPECT_EQ(info.FragmentsProgressText->GetText(), each.Text);
    EXPECT_FLOAT_EQ(info.ProgressSlider->Progress(), each.Bar) << each.Text;
    EXPECT_EQ(info.MaxUsesLabel->IsActive(), each.HasAllUses);
    EXPECT_EQ(info.FragmentsProgressText->Owner().IsActive(), !each.HasAllUses);
    EXPECT_EQ(info.UsesInfoButton->Owner().IsActive(), each.Charm.Level > 0);
  }
}

TEST_F(CharmsHubTest, TellsWhereACharmWorks) {
  const std::string forMissions = R"([{"type": "allocated_item", "value": {"item_type": "reward_multiplier"}}])";
  Offer({{.Id = 1, .Level = 0}, {.Id = 2}, {.Id = 3, .Rewards = forMissions}, {.Id = 4, .Games = "[99]"}});
  OpenHub();
  auto& info = Add<CharmsHubInfoView>();
  const Ref<GameObject>* logos[] = {&info.NotOwnedSkillsLabel, &info.AnyMachineLogo, &info.MissionsMachineLogo,
                                    &info.AnyMachineLogo};  // nobody knows game 99
  for (int id = 1; id <= 4; ++id) {
    Select(id);
    for (const auto* each : logos) EXPECT_EQ((*each)->IsActive(), each->Get() == logos[id - 1]->Get()) << id;
  }
  Tap(info.UsesInfoButton);
  Tap(Current<CharmsUsageInfoPopupView>(*ViewDefinitions::CharmsUsageInfoPopup).CloseButton);
}

TEST_F(CharmsHubTest, FiltersItsCharms) {
  Offer({{.Id = 1, .Level = 0}, {.Id = 2, .Uses = 1}, {.Id = 3, .Uses = 2, .Type = "power"}});
  OpenHub();
  auto& panel = AddPanel();
  EXPECT_EQ(Selected(), 3);
  const auto shown = [&] {
    std::vector<int> ids;
    for (const auto* each : panel.Owner().GetAllInChildren<CharmsIcon>()) {
      if (each->Owner().IsActive()) ids.push_back(each->CharmId());
    }
    return ids;
  };
  EXPECT_THAT(shown(), UnorderedElementsAre(1, 2, 3));
  const struct {
    const char* Type;
    std::vector<int> Ids;
  } cases[] = {{"power", {3}}, {"sea", {}}, {"luck", {1, 2}}, {"", {1, 2, 3}}};
  for (const auto& each : cases) {
    panel.ShowCharmsIconsOfType(each.Type);
    EXPECT_THAT(shown(), UnorderedElementsAreArray(each.Ids)) << each.Type;
    EXPECT_EQ(panel.NoCharmsMessage->IsActive(), each.Ids.empty());
    EXPECT_EQ(panel.NotOwnedPanelSection->IsActive(), std::ranges::count(each.Ids, 1) > 0);
  }
}

// The client fetches the catalogue again after a lost answer.
TEST_F(CharmsHubTest, FollowsANewCatalogue) {
  Offer({{.Id = 1, .Level = 0}, {.Id = 2}});
  OpenHub();
  auto& panel = AddPanel();
  Select(1);
  Offer({{.Id = 1}, {.Id = 2}});
  const auto refresh = Charms().Refresh();
  WaitUntil([&] { return refresh.IsDone(); });
  EXPECT_EQ(Get<CharmsSelectedModel>().SelectedCharm().Value(), Charms().GetCharm(1));
  EXPECT_FALSE(panel.NotOwnedPanelSection->IsActive());
  for (const auto* each : panel.OwnedCharmsParent->GetAllInChildren<CharmsIcon>()) {
    EXPECT_EQ(each->Charm(), Charms().GetCharm(each->CharmId()));
    EXPECT_EQ(each->SelectedFrame->IsActive(), each->CharmId() == 1);
  }
}

TEST_F(CharmsHubTest, LetsThePlayerPlayWithACharm) {
  AddGames({7, 8});
  Offer({{.Id = 1, .Level = 0},
         {.Id = 2, .Uses = 0},
         {.Id = 3, .CooldownEnd = R"("2026-03-02T18:00:00Z")"},
         {.Id = 4, .Games = "[8]"},
         {.Id = 5, .Games = "[99]"}});
  OpenHub();
  auto& play = Add<CharmsHubActivationPlayView>();
  for (const int id : {1, 2, 3}) {
    Select(id);
    Step();
    EXPECT_EQ(play.PlayButton->Owner().IsActive(), id == 3);
    EXPECT_FALSE(CanTap(play.PlayButton));
  }
  Select(4);
  Backend().AnswerOnce(kSocket, {.Status = 400});
  Tap(play.PlayButton);
  WaitUntil([&] { return !Errors->Reports.empty(); });
  EXPECT_EQ(Errors->Reports.back().Reported.Description, "ERROR_CHARM_ACTIVATE");
  EXPECT_FALSE(play.LoadingPanel->IsActive());

  Backend().Answer(kSocket, {.Body = R"({"socket": {"charm_id": 4}})"});
  Tap(play.PlayButton);
  play.PlayButton->Clicked();
  WaitUntil([&] { return !_games->Opened.empty(); });
  Tap(play.PlayButton);
  EXPECT_THAT(_games->Opened, ElementsAre(8, 8));
  EXPECT_THAT(Backend().Sent(kSocket), SizeIs(2)) << "the charm was in the socket already";

  Select(5);
  Step();
  Tap(play.PlayButton);
  WaitUntil([&] { return Errors->Reports.size() == 2; });
  EXPECT_EQ(Errors->Reports.back().Reported.Description, "ERROR_GENERIC");
}

TEST_F(CharmsHubTest, ShowsTheCharmOnItsPlatform) {
  Offer({{.Id = 1}, {.Id = 2, .CooldownEnd = R"("2026-03-02T18:00:00Z")"}},
        R"({"charm_id": 1, "charging_progress": {"objectives": [{"status": "in_progress", "targets": [
            {"type": "incremental", "value": 3, "target_value": 4}]}]}})");
  OpenHub();
  EXPECT_TRUE(Get<app::IUIStateModel>().GetActiveStatus(app::UIState::CharmsHub));
  EXPECT_FLOAT_EQ(_hub->ChargeBar->Progress(), 0.75f);
  EXPECT_FALSE(_hub->CooldownContainer->IsActive());
  Select(2);
  EXPECT_EQ(_hub->ChargeBar->Progress(), 0);
  EXPECT_TRUE(_hub->CooldownContainer->IsActive());
  Tap(_hub->CloseButton);
  WaitUntil([&] { return !_hub; });
  EXPECT_FALSE(Get<app::IUIStateModel>().GetActiveStatus(app::UIState::CharmsHub));
}

}  // namespace
}  // namespace qs::charms
