/*
 * Feeds messages made up by the fuzzer to a game page, to find input that crashes the client. Each
 * input is cut into messages, and each message is a known start followed by arbitrary text, so
 * that the fuzzer need not discover the command names itself. One page and one stage serve the
 * whole process, so state can carry over from one input to the next.
 */
#include <fuzzer/FuzzedDataProvider.h>

#include <cstdlib>

#include "client/features/script_rendering/bridge/testing/game_page.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"

namespace qs::script_rendering {
namespace {

// What the client expects, up to the part that a page can choose freely.
constexpr const char* kStarts[] = {
    "",
    "J",
    "engine:",
    "render,",
    "diff,",
    "load,",
    "load,5,0,4100,",
    "frontend_jit_complete,0,0,",
    "unhandled_promise_rejection,0,0,",
    "findPath,0,0,",
    "logToEngine,0,0,",
    "sendMessage,0,0,",
    R"(sendMessage,0,0,{"command":")",
    R"(sendMessage,0,0,{"command":"loading","payload":)",
    R"(sendMessage,0,0,{"command":"loaded","payload":)",
    R"(sendMessage,0,0,{"command":"assetUpdate","payload":{"load":true,"asset":")",
    R"(sendMessage,0,0,{"command":"assetUpdate","payload":{"load":false,"asset":")",
    R"(sendMessage,0,0,{"command":"externalButtonDeckEvent","payload":{"type":")",
    R"(sendMessage,0,0,{"command":"externalTaggedVideoRequest","payload":)",
    R"(sendMessage,0,0,{"command":"stakeChanged","payload":)",
    R"(sendMessage,0,0,{"command":"roundStarted","payload":)",
};

// Neither is ever destroyed.
Stage& TheStage() {
  static Stage& stage = *new Stage;
  return stage;
}

GamePage& OpenGame() {
  auto& page = *new GamePage(TheStage());
  // Turns an exception that the engine reports into a crash, which the fuzzer can record. Added
  // before Open, so that failures during opening count too.
  TheStage().Engine().Failed() += [](const std::exception_ptr&) { std::abort(); };
  page.Open();
  return page;
}

}  // namespace
}  // namespace qs::script_rendering

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  using namespace qs::script_rendering;
  static GamePage& page = OpenGame();
  FuzzedDataProvider input(data, size);
  // The loop ends because picking a start uses up at least one byte.
  while (input.remaining_bytes() > 0) {
    const std::string start = input.PickValueInArray(kStarts);
    page.Send(start + input.ConsumeRandomLengthString());
    page.FinishPage();  // after a fatal error, the page is heard again
  }
  TheStage().Step();
  // Emptied after each input, so that output does not pile up over many runs.
  page.TakeScripts();
  page.TakeEvents();
  TheStage().Platform().Log->Clear();
  return 0;
}
