/*
 * Checks when and where the prewarm factory touches the engine's library. A fake library notes the
 * thread of each use, and the test runs Get with prewarming off, then on, then on again. It has to
 * stay untouched at first and then be used once, away from the main thread.
 */
#include <gtest/gtest.h>

#include <vector>

#include "base/main_thread.h"
#include "base/thread_pool.h"
#include "client/features/native_slots/loading/impl/tolvar_libraries_prewarm_operation_factory.h"
#include "engine/testing/stage.h"

namespace qs::native_slots {
namespace {

// Notes for each use of the library whether it was on the main thread.
struct TouchedLibrary final : Object, ITolvarPlatform, ITolvarPlatformFactory {
  // The object is its own factory and hands out itself, so all uses end up in one list.
  std::shared_ptr<ITolvarPlatform> Create() override { return Self(this); }
  std::optional<std::string> EngineHandleCall(const std::string&, const std::string&) override { return {}; }
  void EngineSetEventCallbackFunction(EventCallback) override {}
  RenderFunction EngineGetRenderEventFunc() override {
    // Evaluated on the calling thread, so a use by the thread pool is noted as false.
    OnMainThread.push_back(MainThread::IsCurrent());
    return nullptr;
  }
  std::vector<bool> OnMainThread;
};

TEST(PrewarmTest, LoadsTheLibraryOnceAndInTheBackground) {
  Stage stage;
  const auto library = Make<TouchedLibrary>();
  stage.Container().Instance(library).As<ITolvarPlatformFactory>();
  const auto factory = stage.Container().Create<TolvarLibrariesPrewarmOperationFactory>();
  // Get needs the pool to do the work and then a step on the main thread to resume. If prewarming
  // is off, the task is done without either.
  const auto prewarm = [&] {
    const Task<> task = factory->Get({});
    ThreadPool::WaitUntilIdle();
    stage.Step();
    EXPECT_TRUE(task.IsDone());
  };
  prewarm();
  EXPECT_TRUE(library->OnMainThread.empty());
  factory->SetEnablePrewarm(true);
  prewarm();
  prewarm();
  // Two enabled runs leave a single false: one use, on a worker thread. A second use would add an
  // entry, and one on the main thread would be true.
  EXPECT_EQ(library->OnMainThread, std::vector{false});
}

}  // namespace
}  // namespace qs::native_slots
