/*
 * Drives a handler batch frame by frame and checks which calls reach its handlers and in what
 * order. The scripted handlers write their calls into one list owned by the fixture, then run the
 * reaction a test has set for that call, so a test can re-enter the batch from inside it. NextPass
 * moves on a frame, runs a pass and hands back that pass's calls.
 */
#include "client/gui/popups/handler_batch.h"

#include <gmock/gmock.h>

#include <map>

#include "base/log/buffered_log_target.h"
#include "client/gui/popups/handler_slot.h"
#include "engine/testing/stage.h"

namespace qs::popups {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using Calls = std::vector<std::string>;

class ScriptedHandler final : public Object, public IHandler {
 public:
  ScriptedHandler(std::string name, Calls& calls) : _name(std::move(name)), _calls(calls) {}

  bool TryExecuteAction() override {
    Hear("try");
    return Acts;
  }
  void Enable() override { Hear("enable"); }
  void Disable() override { Hear("disable"); }
  void Destroy() override { Hear("destroy"); }

  bool Acts = false;
  // Hear looks a reaction up by the call's name, such as "try"; a missing entry becomes an empty
  // Action, which must be harmless to invoke.
  std::map<std::string, Action> On;

 private:
  void Hear(const std::string& call) {
    _calls.push_back(call + " " + _name);
    On[call]();
  }

  const std::string _name;
  Calls& _calls;
};

class HandlerBatchTest : public testing::Test {
 protected:
  // The batch is the handler's only owner.
  ScriptedHandler& Add(std::string name) {
    const auto handler = Make<ScriptedHandler>(std::move(name), calls);
    batch->RegisterHandler(handler);
    return *handler;
  }
  Calls NextPass() {
    // The batch runs one pass a frame, so without this step a second EnableHandlers would be
    // refused.
    stage.Step();
    calls.clear();
    batch->EnableHandlers();
    return std::exchange(calls, {});
  }

  Stage stage;
  Calls calls;
  std::shared_ptr<HandlerBatch> batch = Make<HandlerBatch>();
  // These need calls and batch, so they are declared after them. The references dangle once the
  // batch releases its handlers.
  ScriptedHandler& a = Add("a");
  ScriptedHandler& b = Add("b");
  ScriptedHandler& c = Add("c");
};

TEST_F(HandlerBatchTest, AsksInOrderUntilOneActsAndTellsOnlyChanges) {
  b.Acts = true;
  batch->DisableHandlers();
  EXPECT_THAT(calls, IsEmpty());
  EXPECT_THAT(NextPass(), ElementsAre("enable a", "enable b", "enable c", "try a", "try b"));
  EXPECT_THAT(NextPass(), ElementsAre("try a", "try b"));

  b.Acts = false;
  // It joins an enabled batch, so it is tried without an "enable" but still hears "disable".
  Add("late");
  EXPECT_THAT(NextPass(), ElementsAre("try a", "try b", "try c", "try late"));
  batch->DisableHandlers();
  batch->DisableHandlers();
  EXPECT_THAT(calls, ElementsAre("disable a", "disable b", "disable c", "disable late"));
}

TEST_F(HandlerBatchTest, RunsOnePassAFrameAndLogsWhatHappens) {
  const auto log = std::make_shared<BufferedLogTarget>(10);
  Logger::Instance().AddLogTarget(log);
  a.Acts = true;
  NextPass();
  batch->EnableHandlers();
  EXPECT_THAT(calls, IsEmpty());
  batch->DisableHandlers();
  batch->Destroy();
  batch->EnableHandlers();
  Logger::Instance().RemoveLogTarget(log);

  const std::string frame = std::to_string(stage.Engine().Time().Frame);
  Calls lines = log->FormattedBuffer();
  // The buffer lists the newest line first; reversed, it reads in order of events.
  std::ranges::reverse(lines);
  EXPECT_THAT(
      lines,
      ElementsAre(HasSubstr("Enabling handler batch"), HasSubstr("Handler blocked the queue by ScriptedHandler"),
                  HasSubstr("on the same frame. Current FrameCount: " + frame), HasSubstr("Disabling handler batch"),
                  HasSubstr("Destroy handler batch"), HasSubstr("Enabling handler batch")));
}

TEST_F(HandlerBatchTest, LeavesTheRestAloneOnceAHandlerHasDisabledIt) {
  a.On["enable"] = [&] { batch->DisableHandlers(); };
  // b and c hear "disable" though they were not enabled yet, and nobody is tried.
  EXPECT_THAT(NextPass(), ElementsAre("enable a", "disable a", "disable b", "disable c"));

  a.On = {{"try", a.On["enable"]}};
  EXPECT_THAT(NextPass(),
              ElementsAre("enable a", "enable b", "enable c", "try a", "disable a", "disable b", "disable c"));
}

TEST_F(HandlerBatchTest, SurvivesAHandlerThatEndsIt) {
  NextPass();
  a.On["try"] = [&] {
    batch->Destroy();
    // This drops the fixture's pointer while the batch is still calling a, so the pass itself must
    // keep the batch and the running handler alive.
    batch.reset();
  };
  EXPECT_THAT(NextPass(), ElementsAre("try a", "destroy a", "destroy b", "destroy c"));
}

TEST_F(HandlerBatchTest, ReleasesEveryHandlerThoughOneFails) {
  NextPass();
  a.On["destroy"] = [] { throw Exception("stuck"); };
  // The handle does not own c, so it turns false once the batch has let go of it.
  const Handle<ScriptedHandler> last(&c);
  stage.ExpectError("stuck");
  batch->Destroy();
  EXPECT_THAT(calls, ElementsAre("destroy a", "destroy b", "destroy c"));
  EXPECT_FALSE(last);
  EXPECT_THAT(NextPass(), IsEmpty());
}

TEST(HandlerSlot, RefusesANameThatIsUnknownOrTaken) {
  const HandlerMaker none = [](Container&) { return std::shared_ptr<IHandler>(); };
  EXPECT_THROW(HandlerSlot("Nobody", none), ArgumentException);
  EXPECT_THROW(HandlerSlot("SeasonEndHandler", none), InvalidOperationException);
}

}  // namespace
}  // namespace qs::popups
