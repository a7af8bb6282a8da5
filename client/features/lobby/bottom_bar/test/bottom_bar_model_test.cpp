/*
 * Tests LobbyBottomBarModel without a bar, against an API whose answers are given by hand. Start
 * creates the model and leaves its request pending; the test then answers, fails or cancels it and
 * checks the lists, the number of updates and the recorded reports. One test uses the mock that
 * reads a debug file instead.
 */
#include <gmock/gmock.h>

#include "api/lobby_modules/client.h"
#include "api/runtime/reader.h"
#include "base/completion_source.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/features/lobby/bottom_bar/impl/lobby_bottom_bar_model.h"
#include "client/features/lobby/bottom_bar/impl/mock_lobby_bottom_bar_model.h"
#include "engine/testing/stage.h"

namespace qs::lobby {
namespace {

using api::lobby_modules::ILobbyModulesApi;
using testing::ElementsAre;
using testing::IsEmpty;

struct ScriptedModules final : Object, ILobbyModulesApi {
  using Response = std::shared_ptr<api::lobby_modules::ILobbyModulesResponse>;
  // Replaces the previous source, so Pending belongs to the latest request. A test can empty it to
  // see whether another request follows.
  Task<Response> LobbyModulesGet(CancellationToken) override { return Pending.emplace().GetTask(); }
  // Needs a request that has been made, by Start or by a CatchUp that asked.
  void Answer(const char* json) { Pending->TrySetResult(api::Read<api::lobby_modules::LobbyModulesResponse>(json)); }
  std::optional<CompletionSource<Response>> Pending;
};

class BottomBarModelTest : public testing::Test {
 protected:
  BottomBarModelTest() {
    // Both are bound before Start, because the model injects them when it is created.
    _stage.Container().Instance(_errors).As<errors::IErrorReporter>();
    _stage.Container().Instance(_api).As<ILobbyModulesApi>();
  }
  void Start() {
    _model = _stage.Container().Create<LobbyBottomBarModel>();
    // Subscribed before the request goes out, so that no update is missed.
    _model->OnUpdated += [this] { ++_updates; };
    _model->Startup();
  }

  Stage _stage;
  const std::shared_ptr<errors::RecordingErrorReporter> _errors = Make<errors::RecordingErrorReporter>();
  const std::shared_ptr<ScriptedModules> _api = Make<ScriptedModules>();
  std::shared_ptr<LobbyBottomBarModel> _model;
  int _updates = 0;
};

TEST_F(BottomBarModelTest, MergesModulesAndKeepsThePositionOfARepeatedName) {
  Start();
  // The first features module gives A and B. The last one appends b and replaces A in its place,
  // which leaves A, B, b with id 4 for A. The "top_bar" module leaves no trace.
  _api->Answer(R"({"lobby_modules": [
      {"internal_name": "bottom_bar_features", "data": [{"id": 1, "name": "A"}, {"id": 2, "name": "B"}]},
      {"internal_name": "top_bar", "data": [{"name": "X"}]},
      {"internal_name": "bottom_bar_offers", "data": [{"name": "Deal"}]},
      {"internal_name": "bottom_bar_features", "data": [{"id": 3, "name": "b"}, {"id": 4, "name": "A"}]}]})");
  EXPECT_THAT(_model->GetFeatureNames(), ElementsAre("A", "B", "b"));
  EXPECT_THAT(_model->GetOfferNames(), ElementsAre("Deal"));
  EXPECT_EQ(_model->GetFeatureData("A")->Id, 4);
  EXPECT_TRUE(_model->IsFeatureEnabled("B"));
  EXPECT_FALSE(_model->IsFeatureEnabled("a"));
  // One response raises one update, however many modules it holds.
  EXPECT_EQ(_updates, 1);

  // Hidden first, so that the last check proves that Reset shows the bar and does not just find
  // the initial value.
  _model->SetBottomBarDisplayStatus(false);
  _model->Reset();
  EXPECT_THAT(_model->GetFeatureNames(), IsEmpty());
  EXPECT_THAT(_model->GetOfferNames(), IsEmpty());
  EXPECT_TRUE(_model->DisplayBottomBar().Value());
}

TEST_F(BottomBarModelTest, ReportsAFailureSilentlyAndUsesTheBuiltInList) {
  Start();
  _api->Pending->TrySetException(std::make_exception_ptr(Exception("offline")));
  EXPECT_THAT(_model->GetFeatureNames(), ElementsAre("Starscapes", "Collectables", "ZarnelStrikes"));
  EXPECT_EQ(_model->GetFeatureData("ZarnelStrikes")->Id, 3);
  EXPECT_EQ(_updates, 1);
  ASSERT_EQ(_errors->Reports.size(), 1u);
  EXPECT_EQ(_errors->Reports[0].Severity, errors::ErrorSeverity::Silent);
  EXPECT_EQ(MessageOf(_errors->Reports[0].Reported.Exception()), "offline");

  // This retry fails too. The built-in list is already in place, so it is kept and the count of
  // updates stays at 1.
  _model->CatchUp();
  _api->Pending->TrySetException(std::make_exception_ptr(Exception("offline")));
  EXPECT_EQ(_updates, 1) << "the bar would be built again, perhaps under the player's finger";

  // The next retry succeeds, and its answer replaces the built-in list as a whole.
  _model->CatchUp();
  _api->Answer(R"({"lobby_modules": [{"internal_name": "bottom_bar_features", "data": [{"name": "Charms"}]}]})");
  EXPECT_THAT(_model->GetFeatureNames(), ElementsAre("Charms"));
  // Emptied so that only a new request could fill it. After a success, CatchUp must not send one.
  _api->Pending.reset();
  _model->CatchUp();
  EXPECT_FALSE(_api->Pending) << "nothing is missing";
}

TEST_F(BottomBarModelTest, DoesNotUseTheBuiltInListWhenARestartCancelsTheRequest) {
  Start();
  // Cancellation counts neither as an answer nor as a failure: no list, no report and no update.
  _api->Pending->TrySetCancelled();
  EXPECT_THAT(_model->GetFeatureNames(), IsEmpty());
  EXPECT_THAT(_errors->Reports, IsEmpty());
  EXPECT_EQ(_updates, 0);
}

TEST_F(BottomBarModelTest, ReadsTheDebugFileThroughTheMock) {
  // The mock builds its path in its constructor, so the folder must be set before the mock is
  // created.
  Platform::Get<Folders>().StreamingAssets = "sandbox/content/streaming_assets";
  // Takes the place of the scripted API that the fixture bound, so no answer is given by hand
  // here.
  _stage.Container().Bind<MockLobbyBottomBarModel>().As<ILobbyModulesApi>().Override();
  Start();
  EXPECT_THAT(_model->GetFeatureNames(), ElementsAre("Charms", "Collectables"));
}

}  // namespace
}  // namespace qs::lobby
