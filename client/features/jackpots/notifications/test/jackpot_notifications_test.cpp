/*
 * Runs the whole client and checks which notification banners appear in the lobby and in a game,
 * in which order and from which template. Fakes replace the top-tier model and the A/B tests for
 * the two presenters only. Each test opens a container, queues notifications, and lets Shown
 * advance the frames and collect the names of the banners. Those names come from the templates or,
 * for piggy banks, from the notification type, so a name tells which choice the presenter made.
 */
#include <gmock/gmock.h>

#include "api/init/records.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/app/ab_test_model.h"
#include "client/core/app/configuration/jackpot_win_notification_view_configuration.h"
#include "client/core/app/testing/fake_ab_test_model.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/jackpots/notifications/ui/jackpot_notification_container_presenters.h"
#include "client/features/jackpots/notifications/ui/jackpot_notification_containers.h"
#include "client/features/jackpots/testing/fake_jackpot_tier.h"
#include "client/features/jackpots/top_tier_jackpot_model.h"
#include "client/features/notifications/notification_properties.h"
#include "client/features/notifications/notifications.h"
#include "client/features/piggybank/piggy_bank_notifications.h"
#include "client/features/slots/current_game_session.h"
#include "client/features/slots/game_model.h"
#include "client/gui/views/root_view.h"
#include "engine/assets/assets.h"
#include "engine/assets/grown.h"
#include "engine/assets/template_reader.h"
#include "engine/scene/scene.h"
#include "engine/testing/log_lines.h"

namespace qs::jackpots {
namespace {

using namespace notifications;
using testing::ElementsAre;
using testing::IsEmpty;

// Treats a tier named "top" as the top tier; a win without a tier never counts as one.
class TopTier final : public Object, public ITopTierJackpotModel {
 public:
  collections::IBindableProperty<std::shared_ptr<const JackpotWin>>& LastJackpotWinData() override { return _win; }
  std::shared_ptr<IJackpotTier> GetTopTierJackpotDecorator() const override { return nullptr; }
  std::shared_ptr<IJackpotTier> GetTopTierJackpotDecorator(
      const std::shared_ptr<api::init::IGameTileConfiguration>&) const override {
    return nullptr;
  }
  std::shared_ptr<IJackpotGame> GetTopTierJackpotGameDecorator(
      const std::shared_ptr<api::init::IGameTileConfiguration>&) const override {
    return nullptr;
  }
  bool IsTopTierJackpotWin(const std::shared_ptr<IJackpotTier>& tier) const override {
    return tier && tier->Name() == "top";
  }
  bool IsTopTierConfigured() const override { return IsConfigured; }
  Task<> Collect(std::shared_ptr<const JackpotWin>) override { co_return; }

  // Tests clear this to act as a client without a top tier.
  bool IsConfigured = true;

 private:
  collections::MutableBindableProperty<std::shared_ptr<const JackpotWin>> _win;
};

// Its banners are named after the notification.
class PiggyBanners final : public piggybank::PiggyBankNotificationTemplateSource {
  // Gives each banner its notification's type name, which is how Shown tells the piggy bank
  // banners apart.
  struct Factory final : piggybank::PiggyBankNotificationFactory {
    explicit Factory(GameObject& parent) : Parent(parent) {}
    NotificationBaseProperties* CreateNotification(const INotification& news) override {
      auto& banner = Instantiate(*GrowTemplate<NotificationBaseProperties>(), &Parent);
      banner.SetName(news.Type().Name());
      return banner.Get<NotificationBaseProperties>();
    }
    // Not owned, so the factory must not be used after this object is destroyed.
    GameObject& Parent;
  };
  std::shared_ptr<piggybank::PiggyBankNotificationFactory> CreateFactory(GameObject& parent,
                                                                         std::shared_ptr<GameObject>) const override {
    return std::make_shared<Factory>(parent);
  }
};

// The whole client in the lobby. Games 1 and 2 are linked by their theme; game 3 has another one, 4 has no link, and 6
// and 7 have no theme.
class JackpotNotificationsTest : public testing::Test {
 protected:
  // The games, the lobby tiles and the fakes are set up before the client starts, the banner
  // assets afterwards.
  JackpotNotificationsTest() {
    JsonArray tiles;
    for (const auto& [id, theme, link] : {std::tuple{1, "sun", "wap"},
                                          {2, "sun", "wap"},
                                          {3, "moon", "wap"},
                                          {4, "sun", ""},
                                          {6, "", "None"},
                                          {7, "", "None"}}) {
      _stage.AddGame(JsonObject{{"provider_data", JsonObject{{"game_id", id}, {"provider", "dovrel"}}}});
      tiles.push_back(JsonObject{{"config_type", "game"},
                                 {"game_id", id},
                                 {"internal_name", "game"},
                                 {"display_name", "Game " + std::to_string(id)},
                                 {"theme", theme},
                                 {"link_type", link},
                                 {"coin_denominations", Json::Parse("[[1]]")}});
    }
    // Game 5 has no lobby tile.
    _stage.AddGame(JsonObject{{"provider_data", JsonObject{{"game_id", 5}, {"provider", "dovrel"}}}});
    _stage.InitData["game_categories"] = JsonArray{JsonObject{{"name", "default"}, {"game_configurations", tiles}}};
    UseFakesIn<InLobbyJackpotNotificationContainerPresenter>();
    UseFakesIn<InGameJackpotNotificationContainerPresenter>();
    _stage.StartToLobby();

    // Each template carries its asset's name, so Shown reports "Plain", "Top" or "Sun". The
    // configuration comes last because it refers to these three by name.
    Bundle& assets = Assets::Current().BuiltIn();
    assets.Add("Plain", GrowTemplate(ComponentType::Of<NotificationBaseJackpotWinProperties>(), "Plain"));
    assets.Add("Top", GrowTemplate(ComponentType::Of<NotificationBaseJackpotWinProperties>(), "Top"));
    assets.Add("Sun", GrowTemplate(ComponentType::Of<NotificationJackpotWinWithTierProperties>(), "Sun"));
    assets.Add("Piggies", Make<PiggyBanners>());
    assets.Add("JackpotBanners", ReadData(Json::Parse(R"({"type": "JackpotWinNotificationViewConfiguration", "fields": {
        "DefaultTemplate": "Plain", "TopTierTemplate": "Top",
        "_templates": [{"ThemeName": "sun", "Template": "Sun"}]}})"),
                                          Assets::Current()));
  }

  template <class TPresenter>
  void UseFakesIn() {
    // The rest of the client keeps its own bindings for both interfaces.
    _stage.Container().Instance(_topTier).As<ITopTierJackpotModel>().template OnlyInto<TPresenter>();
    _stage.Container().Instance(_abTest).As<app::IABTestModel>().template OnlyInto<TPresenter>();
  }

  // Replaces the container on the lobby's screen.
  template <class TContainer>
  void Open() {
    // The step gives the scene a frame between the old container and the new one.
    if (_banners) Destroy(*_banners);
    _stage.Step();
    // The container, its animator and the piggy bank container all use the path "/", so banners of
    // both kinds become children of this one object, where Shown looks for them.
    const auto original = ReadTemplate(
        JsonObject{
            {"name", "Banners"},
            {"components", JsonArray{JsonObject{{"type", "Animator"}},
                                     JsonObject{{"type", TypeKey::Of<TContainer>().Name()}, {"fields", Json::Parse(R"({
                                                          "_animator": "/", "Container": "/",
                                                          "_piggyBankNotificationContainer": "/",
                                                          "_piggyBankNotificationTemplateSource": "Piggies",
                                                          "_jackpotWinNotificationViewConfiguration": "JackpotBanners"
                                                        })")}}}}},
        Assets::Current());
    auto& lobby = *_stage.Engine().GetScene().FindAll<views::RootView>().at(0);
    _banners = &Instantiate(*original, &lobby.Owner());
    lobby.AddSubView(*_banners->Get<TContainer>());
  }

  // Without a tier name the win's tier stays null. The game is looked up by id, so its tile's
  // theme and link come from the table in the constructor.
  void QueueWin(int gameId, const std::string& tier = "", const std::string& winner = "Ada") {
    WinInfoNotification win{.ProfileName = winner, .GameId = gameId, .Value = 5000};
    if (!tier.empty()) win.Tier = std::make_shared<FakeJackpotTier>(tier);
    Queue(Make<JackpotWinNotification>(std::make_shared<WinInfoNotification>(win),
                                       _stage.Get<slots::IGameModel>().GetGame(gameId)));
  }
  void Queue(std::shared_ptr<INotification> notification) {
    _stage.Get<INotificationsModel>().Queue(std::move(notification));
  }

  // The names of the banners of the next seconds, in order.
  std::vector<std::string> Shown(float seconds = 2) {
    std::vector<std::string> names;
    Handle<GameObject> last;
    // Time passes only through these steps, so two seconds means simulated frames and not waiting.
    for (float passed = 0; passed < seconds; passed += Stage::kFrameSeconds) {
      _stage.Step();
      GameObject* banner = _banners->ChildCount() > 0 ? &_banners->Child(0) : nullptr;
      // Compares objects, not names: a banner that stays for many frames counts once, while two
      // successive banners named "Sun" count twice.
      if (banner && last.Get() != banner) names.push_back(banner->Name());
      // A frame without a banner stores null, so whatever appears next counts as new.
      last = banner;
    }
    return names;
  }

  // The fakes are declared before the stage, so they are destroyed after the client that uses
  // them.
  const std::shared_ptr<TopTier> _topTier = Make<TopTier>();
  const std::shared_ptr<app::FakeABTestModel> _abTest = Make<app::FakeABTestModel>();
  app::ClientStage _stage;
  Handle<GameObject> _banners;
};

TEST_F(JackpotNotificationsTest, AppearWhereTheABTestAllows) {
  const struct {
    const char* Variant;
    bool InLobby, InGame;
  } cases[] = {{"display_none", false, false},
               {"display_lobby_only", true, false},
               {"display_lobby_and_slot", true, true},
               {"", true, true}};
  // The open game is the one whose win is queued below, so inside a game only the variant can hold
  // the banner back.
  _stage.Get<slots::IMutableCurrentGameSession>().SetGameId(1);
  for (const auto& each : cases) {
    // Leaves the previous case's variant, so that just one applies at a time.
    _abTest->LeaveAll();
    _abTest->Join("jackpot_win_notifications", each.Variant);
    for (const bool isInGame : {false, true}) {
      isInGame ? Open<InGameJackpotNotificationContainer>() : Open<InLobbyJackpotNotificationContainer>();
      QueueWin(1);
      Queue(Make<piggybank::PiggyBankUpgradedNotification>());
      // Where banners are allowed, one appears within two seconds and the other still waits. Where
      // they are not, the piggy bank's banner stays away too.
      EXPECT_EQ(Shown().size(), (isInGame ? each.InGame : each.InLobby) ? 1u : 0u) << each.Variant << isInGame;
      // Empties the queue, or the waiting notification would show up in the next case.
      _stage.Get<INotificationsModel>().ProcessAllPendingNotifications();
    }
  }
}

TEST_F(JackpotNotificationsTest, GiveWayToThePiggyBanksAndWaitForTheScreen) {
  Open<InLobbyJackpotNotificationContainer>();
  auto& states = _stage.Get<app::IUIStateModel>();
  // While this state is active no banner may appear, and the notifications must stay queued.
  states.UpdateState(app::UIState::Rewards, true);
  QueueWin(3);
  QueueWin(1);
  Queue(Make<piggybank::PiggyBankGenericFullNotification>());  // no bank is full any more
  Queue(Make<piggybank::PiggyBankBonusNotification>());
  Queue(Make<piggybank::PiggyBankUpgradedNotification>());
  EXPECT_THAT(Shown(), IsEmpty());
  states.UpdateState(app::UIState::Rewards, false);
  // Piggy banks go first although they were queued last, and the upgrade precedes the bonus in
  // spite of their queue order. The wins keep theirs: game 3 has the theme "moon", which has no
  // template and gets "Plain", then game 1 gets "Sun".
  EXPECT_THAT(Shown(15), ElementsAre("PiggyBankUpgradedNotification", "PiggyBankBonusNotification", "Plain", "Sun"));
}

TEST_F(JackpotNotificationsTest, HaveATemplateOfTheirOwnForTheTopTier) {
  Open<InLobbyJackpotNotificationContainer>();
  QueueWin(1, "top");
  QueueWin(1, "grand");
  // Both wins are from game 1, whose theme has a template. The top tier's template takes
  // precedence over it, while "grand" falls back to the theme.
  EXPECT_THAT(Shown(8), ElementsAre("Top", "Sun"));
  // Without a configured top tier, a win of that tier is not announced at all, not even with the
  // theme's banner.
  _topTier->IsConfigured = false;
  QueueWin(1, "top");
  EXPECT_THAT(Shown(), IsEmpty());
}

TEST_F(JackpotNotificationsTest, AnnounceInAGameOnlyTheWinsOfItsOwnJackpots) {
  Open<InGameJackpotNotificationContainer>();
  // Collects the warnings of the whole loop, so the expected count grows from case to case.
  const LogLines warnings{LogLevel::Warn};
  Logger::Instance().SetLogLevel(LogLevel::Warn);
  // Games 1 and 2 share theme and link. Game 3 differs in theme. Game 4 has no link, so it
  // announces its own win but not game 1's, despite the same theme. Game 5 has no tile to compare.
  // Games 6 and 7 have equal values, but an empty theme with the link "None" does not connect
  // them.
  const struct {
    int Open, Won;
    bool IsShown;
  } cases[] = {{1, 1, true}, {1, 2, true}, {1, 3, false}, {4, 1, false}, {4, 4, true}, {5, 1, false}, {6, 7, false}};
  std::size_t dropped = 0;
  for (const auto& each : cases) {
    // The container stays open while the game changes, so the presenter must use the game that is
    // open when the win is handled.
    _stage.Get<slots::IMutableCurrentGameSession>().SetGameId(each.Open);
    QueueWin(each.Won);
    EXPECT_EQ(Shown(5).size(), each.IsShown ? 1u : 0u) << each.Open << " " << each.Won;
    if (!each.IsShown) ++dropped;
    // A win that is held back logs exactly one warning, and a win that is shown logs none.
    EXPECT_EQ(warnings().size(), dropped);
  }
  ASSERT_EQ(dropped, 4u);
  // The first warning belongs to the third case, in which game 1 is open and game 3 is won.
  EXPECT_THAT(warnings()[0], testing::EndsWith("The selected game: 'Game 1', is not linked with selected Jackpot "
                                               "theme: 'moon'"));
}

}  // namespace
}  // namespace qs::jackpots
