// Checks that everything the client can show works without art. The other tests of this folder must define no component
// classes, because these tests would try them too.
#include <gmock/gmock.h>

#include "client/boot/testing/client_stage.h"
#include "client/features/charms/trade/shards_trade_model.h"
#include "client/features/collectables/testing/collectables_stage.h"
#include "client/gui/views/behaviour_factory.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_manager.h"
#include "client/gui/widgets/base_container.h"
#include "client/gui/widgets/base_display_timer.h"
#include "client/gui/widgets/base_progress_bar.h"
#include "engine/assets/assets.h"
#include "engine/graphics/graphic.h"
#include "engine/scene/component_types.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs {
namespace {

using views::CataloguedView;

constexpr int kFramesToLive = 8;
constexpr const char* kMinimal = "minimal";

const char* NameOf(Growth growth) { return growth == Growth::Full ? "full" : kMinimal; }

// The client in its lobby. Any engine failure fails the test at once, under the name of the current case.
class Lobby : public app::ClientStage {
 public:
  Lobby() {
    Engine().Failed() += [](std::exception_ptr failure) { ADD_FAILURE() << FullTextOf(failure); };
    // The inbox reads its items when it opens.
    Settings["api_gateway_base_url"] = "https://gateway.test";
    Backend().Answer("GET /api/auth", {.Body = R"({"jwt": "bearer", "expiry": 2000000000})"});
    Backend().Answer("GET /api/inbox/external/v1/inbox", {.Body = R"({"items": []})"});
    // The collectables' screens show the player's album.
    Settings["feature_flags"] = JsonArray{JsonObject{{"name", "feature_collectables"}, {"value", "enabled"}}};
    Container()
        .Bind<collectables::FakeCollectablesAssets>()
        .As<collectables::ICollectablesSeasonalAssetsDownloadManager>()
        .Override();
    Backend().Answer("GET /api/collectables/get_collectables", {.Body = R"({
        "season": {"id": 7, "name": "summer_a", "end_ts": 4102444800, "albums": [{"id": 1, "sets": [{"id": 2}]}]},
        "user_albums_status": [{"album_id": 1, "current_set_id": 2}]})"});
    Backend().Answer("GET /api/starscapes/v2", {.Body = R"({"user_status": {"star_level": 0}, "sectors": [
        {"id": 1, "shape": "home", "status": "pending"}]})"});
    Backend().Answer("GET /api/starscapes/v2/sector", {.Body = R"({"constellation_dependencies": []})"});
    for (const std::string kind : {"season", "timed"}) {
      Backend().Answer("GET /api/starscapes/v2/" + kind + "_constellations",
                       {.Body = R"({")" + kind + R"(_constellations": [{"id": 1, "rewards": [], "stars": []}]})"});
    }
    StartToLobby();
    // The odds of the charms' summons are those of the packs on offer.
    Backend().AnswerOnce("GET /api/trade/actions", {.Body = R"({"actions": [{"costs": [{"subtype": "normal_shards"}],
        "rewards": [{"type": "reward_pack", "value": {"reward_pack_id": 1}}]}]})"});
    const auto summons = Get<charms::ShardsTradeModel>().RefreshTradeActions();
    WaitUntil([&] { return summons.IsDone(); });
    // What the screens ask for when they open gets no answer while they are open.
    for (const char* each :
         {"game_updates", "collectables/update_items", "collectables/upgrade_set", "user_profiles/season_info_seen"}) {
      Backend().Answer(std::string("POST /api/") + each, {.Fault = Mishap::Stall});
    }
    Backend().Answer("GET */events/instance", {.Fault = Mishap::Stall});
  }

  // An exception from a view or a presenter opens the error popup.
  testing::AssertionResult ShowsNoError() {
    const auto isError = [](const Component* each) { return each->GetComponentType().Name() == "ErrorView"; };
    if (std::ranges::none_of(Engine().GetScene().FindAll<views::ManagedView>(), isError))
      return testing::AssertionSuccess();
    auto failure = testing::AssertionFailure() << "The player sees an error. The warnings were:";
    for (const std::string& each : Platform().Log->Texts(LogKind::Warning)) failure << "\n" << each.substr(0, 300);
    return failure;
  }
};

// Uses the widget through its base class only, as screens do.
void Use(GameObject& widget, Stage& stage) {
  if (auto* bar = widget.Get<widgets::BaseProgressBar>()) {
    bar->SetProgress(0.5f);
    EXPECT_EQ(bar->Progress(), 0.5f);
  }
  if (auto* container = widget.Get<widgets::BaseContainer>()) {
    GameObject& item = stage.Canvas().AddChild("Item");
    container->PutItem(widgets::ContainerItem(item));
    EXPECT_TRUE(item.IsBelow(widget));
    container->Clear();
  }
  if (auto* timer = widget.Get<widgets::BaseDisplayTimer>()) timer->SetTime(TimeSpan::FromSeconds(90));
  for (Graphic* each : widget.GetAllInChildren<Graphic>()) each->GetMesh();
}

void Live(const GameObject& skeleton, Stage& stage) {
  const Handle widget = &Instantiate(skeleton, &stage.Canvas());
  views::BehaviourFactory::Instance().AddBehaviours(*widget);
  stage.Step();
  if (widget) Use(*widget, stage);
  for (const bool isActive : {true, false, true}) {
    if (widget) widget->SetActive(isActive);
    stage.Step(isActive ? kFramesToLive : 1);
  }
  if (widget) DestroyNow(*widget);
  stage.Step();
}

TEST(Skeletons, EveryComponentLivesOnBothOfItsOwn) {
  Lobby stage;
  stage.ExpectError("Draggable failed to find a related canvas scaler");  // this stage's canvas has none
  const auto types = AllComponentTypes();
  ASSERT_THAT(types, testing::Contains(ComponentType::Find("RandomRotationTween"))) << "which only templates name";
  for (const ComponentType* type : types) {
    if (type->IsAbstract()) continue;
    for (const Growth growth : {Growth::Minimal, Growth::Full}) {
      SCOPED_TRACE(type->Key().FullName() + ", " + NameOf(growth));
      EXPECT_NO_THROW(Live(*GrowTemplate(*type, type->Name(), growth), stage));
      ASSERT_TRUE(stage.ShowsNoError());
    }
  }
}

// Uses the presenters and models of the real composition.
void OpenAndClose(const CataloguedView& row, const ComponentType& type, Growth growth, Lobby& stage) {
  auto& viewManager = stage.Get<views::IQuellstarViewManager>();
  const views::IViewLayer& layer = stage.Get<views::IViewManager>().GetLayer(row->LayerId);
  // The client builds the full skeleton itself.
  if (growth == Growth::Minimal)
    Assets::Current().BuiltIn().Add(row->LandscapeAssetPath, GrowTemplate(type, kMinimal, growth));

  auto opening = viewManager.OpenViewAsync(row, views::ViewSample::PayloadOf(row, stage.Container()));
  stage.WaitUntil([&] { return opening.IsDone(); });
  const Handle view = layer.CurrentView();
  ASSERT_TRUE(view && view->ViewDef().get() == &*row) << stage.ShowsNoError().message();
  EXPECT_EQ(dynamic_cast<Component&>(*view).Name().starts_with(kMinimal), growth == Growth::Minimal);

  stage.Step(kFramesToLive);
  if (view && !view->IsClosing()) viewManager.CloseView(*view);
  stage.WaitUntil([&] { return !view; });
  EXPECT_TRUE(stage.ShowsNoError());
}

TEST(Skeletons, EveryCataloguedViewOpensAndCloses) {
  for (const Growth growth : {Growth::Minimal, Growth::Full}) {
    Lobby stage;
    for (const CataloguedView* row : views::ViewDefinitions::All()) {
      SCOPED_TRACE((*row)->LandscapeAssetPath + ", " + NameOf(growth));
      const ComponentType* type = ComponentType::Find(row->ViewClass().empty() ? "ManagedView" : row->ViewClass());
      ASSERT_TRUE(type);
      EXPECT_NO_THROW(OpenAndClose(*row, *type, growth, stage));
    }
  }
}

}  // namespace
}  // namespace qs
