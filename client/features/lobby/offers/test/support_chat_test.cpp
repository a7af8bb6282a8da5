/*
 * Checks when the support-chat button appears, which look it takes and how its unread badge
 * follows the chat service. The fixture fills the view's templates and positions before showing it
 * and keeps a reference to the stage's fake chat. The tests set the fakes, publish init data and
 * move the clock with Wait before they read the button, because both visibility and badge change
 * with time.
 */
#include "client/features/lobby/intercom_model.h"
#include "client/features/lobby/offers/test/offers_stage.h"
#include "client/features/lobby/offers/ui/intercom_view.h"

namespace qs::lobby {
namespace {

class SupportChatTest : public testing::Test {
 protected:
  SupportChatTest() {
    auto& original = _stage.Prepare<IntercomView>();
    original.ButtonProvider = Provider("old ");
    original.NewAssetsButtonProvider = Provider("new ");
    original.Repositioner->OriginalPosition = {1, 2};
    original.Repositioner->RedesignedPosition = {3, 4};
    original.Repositioner->RedesignedAnchor = {1, 1};
    _view = &_stage.Show<IntercomView>();
    _chat.IsOn = true;
  }

  // Prefixes each template name with the set, so Provider("new ") yields "new vip" and a test can
  // tell both the asset set and the look from the name of the shown button.
  static std::shared_ptr<IntercomButtonProvider> Provider(const std::string& set) {
    const auto provider = GrowData<IntercomButtonProvider>();
    const auto look = [&](const char* name) {
      return GrowTemplate(ComponentType::Of<IntercomButtonView>(), set + name);
    };
    provider->DefaultTemplate.Set(look("default"));
    provider->MessageTemplate.Set(look("message"));
    provider->VipTemplate.Set(look("vip"));
    provider->EliteTemplate.Set(look("elite"));
    provider->DeluxeTemplate.Set(look("deluxe"));
    return provider;
  }
  // Both arguments go into the JSON unescaped, so they must not contain quotes or backslashes.
  void Init(const std::string& level = "", const std::string& design = "disabled") {
    _stage.PublishInitData(R"({"ab_testing": [{"experiment_name": "top_bar_redesign", "value": ")" + design +
                           R"("}], "user": {"vip_program": {"current_vip_category_name": ")" + level + R"("}}})");
  }
  IntercomButtonView& Shown() { return _stage.Only<IntercomButtonView>(); }
  bool IsVisible() const { return _view->MainPanel->IsActive(); }
  std::string Badge() {
    return Shown().UnreadMessagesPanel->IsActive() ? _stage.TextOf(Shown().UnreadMessagesCount) : "none";
  }

  OffersStage _stage;
  // Must stay below _stage: members are initialised in declaration order, and this reference is
  // read from it.
  marketing::FakeSupportChat& _chat = *_stage.Features.Chat;
  IntercomView* _view = nullptr;
};

TEST_F(SupportChatTest, AppearsThirtySecondsAfterTheLastInitDataAndThenPolls) {
  _chat.Unread = 3;
  _stage.PublishInitData(R"({"user": {}})");
  _stage.Wait(20);
  Init();
  // By now 49 seconds have passed since the first init data but only 29 since the second, so a
  // wait that did not start again would already show the button.
  _stage.Wait(29);
  EXPECT_FALSE(IsVisible());
  _view->Clicked();
  EXPECT_EQ(_chat.TimesPresented + _stage.Around->ChatsLogged, 0);

  _stage.Wait(1.5f);
  EXPECT_TRUE(IsVisible());
  EXPECT_EQ(Badge(), "3");
  _stage.Tap(Shown().ShowConversationsButton);
  EXPECT_EQ(std::pair(_chat.TimesPresented, _stage.Around->ChatsLogged), std::pair(1, 1));

  _chat.Unread = 0;
  // The badge keeps its old number until the next poll: 8 seconds after the tap is too early, 10
  // seconds is enough.
  _stage.Wait(8);
  EXPECT_EQ(Badge(), "3");
  _stage.Wait(2);
  EXPECT_EQ(Badge(), "none");
}

TEST_F(SupportChatTest, AppearsAlsoIfItsMessagesCannotBeCounted) {
  _chat.Unread.reset();
  Init();
  _stage.Wait(41);
  EXPECT_TRUE(IsVisible());
  _chat.Unread = 3;
  _stage.Wait(10);
  EXPECT_EQ(Badge(), "3");
}

TEST_F(SupportChatTest, ASoftRestartStopsBothAlarms) {
  _chat.Unread = 3;
  Init();
  _stage.Wait(31);
  // Starts a second 30-second wait while the polling already runs, so that the reset has both to
  // stop.
  Init();
  _stage.ResetModels();
  _stage.Wait(31);
  EXPECT_FALSE(_stage.Container().Get<IIntercomModel>().IsEnabled().Value());
  EXPECT_EQ(Badge(), "none");
}

TEST_F(SupportChatTest, HidesWithoutTheServiceUnderPopupsAndInTheCrashGame) {
  _chat.IsOn = false;
  Init();
  _stage.Wait(31);
  EXPECT_FALSE(IsVisible());
  _chat.IsOn = true;
  Init();
  _stage.Wait(31);

  // Opens and closes the loading panel, so that visibility is read after a UI state change that
  // follows the new OpenGame or Provider.
  const auto isVisibleAfterPopup = [&] {
    _stage.UiState().UpdateState(app::UIState::ShowingLoadingPanel, true);
    EXPECT_FALSE(IsVisible());
    _stage.UiState().UpdateState(app::UIState::ShowingLoadingPanel, false);
    return IsVisible();
  };
  _stage.Around->OpenGame = 1;
  EXPECT_TRUE(isVisibleAfterPopup());
  _stage.Around->Provider = slots::ProviderEnum::CrashGame;
  EXPECT_FALSE(isVisibleAfterPopup());
  // Provider still says CrashGame here, so it may count only while a game is open.
  _stage.Around->OpenGame = slots::FakeGameSession::kNoGame;
  EXPECT_TRUE(isVisibleAfterPopup()) << "after the crash game was left";
}

TEST_F(SupportChatTest, TheLoyaltyLevelPicksTheButtonWhichKeepsTheUnreadCount) {
  _chat.Unread = 12;
  Init();
  _stage.Wait(31);
  // Upper and lower case are treated alike, and "v-elite-plus" still counts as elite, but "VIP2"
  // is not taken for "vip" and gets the message look. Without the redesign even "Deluxe" gets the
  // default look.
  const struct {
    const char* Level;
    bool IsRedesigned;
    bool HasNewAssets;
    const char* Look;
  } cases[] = {
      {"v-elite-plus", true, false, "old elite"},
      {"Deluxe", false, false, "old default"},
      {"V-Deluxe", true, true, "new deluxe"},
      {"", true, false, "old message"},
      {"vip", true, true, "new vip"},
      {"VIP2", true, true, "new message"},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Level);
    _stage.Flags->Enabled = {each.HasNewAssets ? "intercom_new_vip" : "other"};
    Init(each.Level, each.IsRedesigned ? "on" : "disabled");
    EXPECT_THAT(Shown().Name(), testing::StartsWith(each.Look));
    EXPECT_EQ(Badge(), "12");
    const RectTransform& moved = *_view->Repositioner->Moved;
    EXPECT_EQ(moved.AnchoredPosition().X, each.IsRedesigned ? 3 : 1);
    EXPECT_EQ(moved.AnchorMin().X + moved.AnchorMax().X, each.IsRedesigned ? 2 : 0);
  }
}

}  // namespace

}  // namespace qs::lobby
