/*
 * Follows shop notifications from the text file that carries them to the message that moves in and
 * out of the shop. The first test checks the parser alone; the others publish an init message,
 * answer the resulting file request by hand, and then drive the model and the presenter inside a
 * staged view. The fixture shares the held requests with the container and collects the animator's
 * events in one string, so a test can check both what was requested and what moved. Time passes
 * only through the stage, which lets the tests stop just before or after a delay.
 */
#include "base/text.h"
#include "client/core/assets/localization_asset_service.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/shop/impl/shop_notifications_data.h"
#include "client/features/shop/shop_notifications_model.h"
#include "client/features/shop/test/shop_models_test.h"
#include "client/features/shop/ui/shop_notifications_presenter.h"
#include "client/gui/views/root_view.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_random.h"

namespace qs::shop {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

TEST(ShopNotificationsDataTest, ReadsAMessageALine) {
  // Only the first comma of a line splits it, so "A,1,000-2" gives the values "1,000" and "2".
  // Values are cut at each dash and lose the blanks behind them but keep those in front, hence "
  // 3"; the text before the comma stays untouched. A final line break adds no message. An empty
  // line or one without a comma makes the data not intact, but the messages read before it remain.
  const struct {
    const char* Text;
    std::vector<std::string> Messages;
    bool IsIntact;
  } cases[] = {
      {"A,1-2-3\nB,x", {"A:1|2|3", "B:x"}, true},
      {"A,1 \t-2 -  3\r\nB \r,x\r\n", {"A:1|2|  3", "B \r:x"}, true},
      {"A,1\n\nB,2", {"A:1"}, false},
      {"A,1,000-2\nB", {"A:1,000|2"}, false},
      {"A,", {"A:"}, true},
      {"", {}, false},
      {" <html>Dear guest, please sign in", {}, false},
  };
  for (const auto& each : cases) {
    std::vector<std::string> messages;
    const auto data = ShopNotificationsData::Parse(each.Text);
    for (const auto& message : data.ShopNotificationMessages) {
      messages.push_back(message.NotificationMessageFormat + ":" + Join(message.MessageValues, "|"));
    }
    EXPECT_EQ(messages, each.Messages) << each.Text;
    EXPECT_EQ(data.IsIntact, each.IsIntact) << each.Text;
  }
}

// Each request waits until the test answers it.
struct HeldFiles final : Object, assets::ILocalizationAssetService {
  Task<std::string> RequestAssetAsync(std::string group, std::string url, bool clearOldAssets,
                                      CancellationToken token) override {
    // A request that would keep the old assets gets a suffix, so an exact match on the plain text
    // also proves that clearOldAssets was true.
    Requests.push_back(group + " " + url + (clearOldAssets ? "" : " beside others"));
    LastToken = std::move(token);
    return Held.emplace_back().GetTask();
  }
  std::vector<std::string> Requests;
  CancellationToken LastToken;
  // A deque leaves its elements in place as it grows at the end, so earlier sources stay valid
  // while later requests are added.
  std::deque<CompletionSource<std::string>> Held;
};

class ShopWithNotifications final : public views::RootView {
 public:
  Ref<ShopNotificationsView> Notifications{"_notifications"};
};

class ShopNotificationsTest : public testing::Test {
 protected:
  ShopNotificationsTest() {
    // SHOP:SOLD is the one key with a text here, and its {0} takes the value chosen from the
    // message line.
    utils::ApplicationFacade::Instance().LocalizationManager =
        localisation::MakeTexts({{"SHOP:SOLD", "{0} players bought today"}});
    Container& container = _stage.Container();
    container.Bind<network::DataRouterService>().As<network::IDataRouterService>();
    container.Instance(_files).As<assets::ILocalizationAssetService>();
    for (const char* each : {"SettingsFactory", "FeatureFlagsModel", "ABTestModel", "ShopNotificationsModel"}) {
      app::BindSlot(container, each);
    }
    Composition::Initialize(container);
    _stage.Presenters().Bind<ShopNotificationsView, ShopNotificationsPresenter>();
    _stage.Presenters().Bind<ShopWithNotifications, views::BasePresenter<ShopWithNotifications>>();
    // The triggers answer with the events "In" and "Out", for which OpenShop listens.
    AnimatorScript::Add(AnimatorStimulus::Trigger("TransitionIn"), "In");
    AnimatorScript::Add(AnimatorStimulus::Trigger("TransitionOut"), "Out");
  }

  IShopNotificationsModel& Model() { return _stage.Container().Get<IShopNotificationsModel>(); }

  // Publishes a complete init message each time, so a second call acts like a new one from the
  // backend. The component comes second in its list, which means the model has to find it by name.
  void Start(const std::string& variant = "enabled", const std::string& flag = "enabled",
             const std::string& component = kComponent) {
    _stage.Container().Get<network::IDataRouterService>().Publish<api::init::IInitData>(api::Read<api::init::InitData>(
        R"({"ab_testing": [{"experiment_name": "shop_notification", "value": ")" + variant +
        R"("}], "settings": {"feature_flags": [{"name": "feature_shop_notifications", "value": ")" + flag +
        R"("}]}, "lobby_components_json": [{"component_name": "other"}, )" + component + "]}"));
  }
  // Works only if Start led to a request, because Held.back() needs an element. The default
  // arguments see to that.
  void StartWith(const std::string& file) {
    Start();
    _files->Held.back().TrySetResult(file);
  }

  // The listeners are added once the view is open, so movements during the opening itself are not
  // recorded.
  ShopNotificationsView& OpenShop() {
    const auto& definition = views::ViewDefinitions::ShopView;
    _stage.Bundles().Add(definition->LandscapeAssetPath, GrowTemplate<ShopWithNotifications>());
    auto& view = *_stage.OpenView<ShopWithNotifications>(definition).Notifications;
    view.NotificationAnimator->AddListener("In", [this] { _moves += "in "; });
    view.NotificationAnimator->AddListener("Out", [this] { _moves += "out "; });
    return view;
  }
  // Empties the record as it returns it, so each call reports only what moved since the last one.
  std::string MovesAfter(float seconds) {
    _stage.Wait(seconds);
    return std::exchange(_moves, "");
  }

  // The requested address is the root path, the name and the type, joined to "messages.txt". The
  // second entry has no type and leads to no request.
  static constexpr const char* kComponent = R"({"component_name": "Real_Time_Shop_Notifications", "component_asset": {
      "root_path": "https://cdn.test/shop", "asset_files": [{"name": "messages", "type": "txt"}, {"name": "x"}]}})";

  views::ViewStage _stage;
  const std::shared_ptr<HeldFiles> _files = Make<HeldFiles>();
  std::string _moves;
};

TEST_F(ShopNotificationsTest, AreOnWithTheExperimentTheFlagAndAMessage) {
  // Without an asset there is nothing to fetch, even with the experiment and the flag on.
  Start("enabled", "enabled", R"({"component_name": "Real_Time_Shop_Notifications"})");
  EXPECT_THAT(_files->Requests, IsEmpty());
  Start();
  EXPECT_THAT(_files->Requests, ElementsAre("Real_Time_Shop_Notifications https://cdn.test/shop/messages.txt"));
  // The request is still open here, and switches alone do not enable notifications without a
  // message.
  EXPECT_FALSE(Model().AreNotificationsEnabled());
  EXPECT_EQ(Model().GetNotificationMessage(), std::nullopt);
  _files->Held.back().TrySetResult("SHOP:SOLD,120");
  EXPECT_TRUE(Model().AreNotificationsEnabled());

  // Messages are already loaded at this point, so each of these two starts shows that one switch
  // turned off is enough.
  Start("enabled", "disabled");
  EXPECT_FALSE(Model().AreNotificationsEnabled());
  Start("control", "enabled");
  EXPECT_FALSE(Model().AreNotificationsEnabled());
  Start();
  _files->Held.back().TrySetException(std::make_exception_ptr(Exception("no connection")));
  EXPECT_TRUE(Model().AreNotificationsEnabled()) << "the earlier messages stay";

  // Leaves a request open, so that the reset has something to cancel as well as messages to drop.
  Start();
  Composition::Reset(_stage.Container());
  EXPECT_TRUE(_files->LastToken.IsCancelled());
  EXPECT_FALSE(Model().AreNotificationsEnabled()) << "the next account may have none";
}

TEST_F(ShopNotificationsTest, ShowARandomMessageForAWhile) {
  StartWith("SHOP:OTHER,1\nSHOP:SOLD,120-135");
  auto& view = OpenShop();
  // Both draws return 1, which selects the second line, SHOP:SOLD, and then the second of its
  // values, 135.
  _stage.Platform().Random->Integers = {1, 1};
  Model().SetNotificationStatus(true);
  EXPECT_EQ(_stage.TextOf(view.Message), "135 players bought today");
  EXPECT_EQ(MovesAfter(*view.IntroDelay - 0.1f), "");
  // A repeated call must not restart the delay. The wait stopped 0.1 s short of it, so another 0.5
  // s ends 0.4 s past the delay counted from the first call.
  Model().SetNotificationStatus(true);
  EXPECT_EQ(MovesAfter(0.5f), "in ");
  // Switching off and on while the message is showing moves nothing; it still leaves by its own
  // timer.
  Model().SetNotificationStatus(false);
  Model().SetNotificationStatus(true);
  EXPECT_EQ(MovesAfter(*view.AutoHideDelay - 1), "");
  EXPECT_EQ(MovesAfter(1), "out ");
  // Once it has left, the message can return, again after the intro delay.
  Model().SetNotificationStatus(true);
  EXPECT_EQ(MovesAfter(*view.IntroDelay + 0.5f), "in ");
}

TEST_F(ShopNotificationsTest, LeaveWhenThePlayerDoesSomething) {
  StartWith("SHOP:SOLD,120");
  auto& view = OpenShop();
  // With no wait, the interaction comes before the message has entered: "out" is still triggered,
  // and no "in" follows during the next 20 seconds. With the longer wait, the message is already
  // in and leaves exactly once.
  for (const float wait : {0.0f, *view.IntroDelay + 0.5f}) {
    Model().SetNotificationStatus(true);
    EXPECT_EQ(MovesAfter(wait), wait > 0 ? "in " : "");
    Model().NotifyShopInteraction();
    EXPECT_EQ(MovesAfter(20), "out ");
  }
  Model().SetNotificationStatus(true);
  // The view closes while its message is still due. Nothing is expected explicitly here; the test
  // would fail only if the remaining wait or the late interaction threw or crashed.
  _stage.Views().CloseView(*view.Owner().GetInParents<ShopWithNotifications>());
  _stage.Wait(20);
  Model().NotifyShopInteraction();
}

TEST_F(ShopNotificationsTest, StayAwayFromAShopThatOpenedWithoutThem) {
  // The order matters: the shop opens before the init message and the file arrive, so the view
  // stays still even though the model is switched on later.
  OpenShop();
  StartWith("SHOP:SOLD,120");
  Model().SetNotificationStatus(true);
  EXPECT_EQ(MovesAfter(20), "");
}

}  // namespace
}  // namespace qs::shop
