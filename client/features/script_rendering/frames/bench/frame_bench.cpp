/*
 * Measures what a frame message costs at three depths: reading its numbers, decoding and parsing
 * it, and applying it to a scene. MovesElements builds the messages for all of them, at 10 and 100
 * percent of the largest frame, so the times can be set against each other. The last two do their
 * work before the timed loop as well, to let the buffers grow, and report an error if the loop
 * still allocates memory.
 */
#include <benchmark/benchmark.h>

#include <charconv>

#include "client/core/utils/bench/allocations.h"
#include "client/features/script_rendering/frames/impl/frame_data.h"
#include "client/features/script_rendering/frames/impl/message_queue.h"
#include "client/features/script_rendering/frames/impl/render_list.h"
#include "client/features/script_rendering/frames/render_pipeline.h"
#include "client/features/script_rendering/frames/string_payload_decoder.h"
#include "client/features/script_rendering/frames/testing/page_frame.h"
#include "client/features/script_rendering/objects/testing/layer_scene.h"
#include "engine/input/virtual_screen.h"

namespace qs::script_rendering {
namespace {

// A message that moves known elements to the right: sprites, and texts of ten characters. It fills the given share, in
// percent, of the largest frame, which has 16,384 integers and 65,536 floats.
std::string MovesElements(std::int64_t percent, float way = 0) {
  // Rounded down: 10 percent gives 1638 integers and 6553 floats.
  const auto words = static_cast<std::size_t>(16384 * percent / 100);
  const auto floats = static_cast<std::size_t>(65536 * percent / 100);
  PageFrame frame;
  // Stops while there is still room for 20 integers and 256 floats, so that neither kind of
  // element overshoots the target. Ids start at 1, and each element names the one before it, the
  // first naming 0.
  for (std::uint32_t id = 1; frame.Words.size() + 20 <= words && frame.Floats.size() + 256 <= floats; ++id) {
    const float place = static_cast<float>(id) * 0.7f + way;
    const PageFrame::Extension behind{.PreviousId = id - 1};
    // Texts have many floats and sprites few, so that the two kinds fill both arrays together.
    if (frame.Floats.size() * words < floats * frame.Words.size()) {
      // Chosen when the floats fill a smaller share of their target than the integers do. The
      // products compare the two shares without a division. At the start both are 0, so the first
      // element is a sprite.
      frame.AddText({.ElementId = id, .Hashes = std::vector<std::uint32_t>(10, 5), .X = place, .Extended = behind});
      // Scales the last 240 floats that the text has added. Round numbers get a fraction this way
      // and take longer to decode.
      for (auto each = frame.Floats.end() - 240; each != frame.Floats.end(); ++each) *each *= 0.37f;
    } else {
      frame.AddSprite({.Hash = 5, .ElementId = id, .X = place, .Y = 1000 - place, .Width = 128, .Extended = behind});
    }
  }
  // Pads the floats with zeros up to the target; the loop below does the same for the integers
  // with a command that has no effect.
  frame.Floats.resize(floats);
  while (frame.Words.size() < words) frame.Add({8196});  // does nothing
  return frame.ToMessage("diff");
}

// What the others are measured against: the least that reads a frame's numbers.
void ReadsFrameWithFromChars(benchmark::State& state) {
  const std::string message = MovesElements(state.range(0));
  const auto header = QvxCommHeader::Read(message);
  std::vector<std::uint32_t> uints(static_cast<std::size_t>(header.NumUint32));
  std::vector<float> floats(static_cast<std::size_t>(header.NumFloat));
  for (auto _ : state) {
    const char* at = message.data() + header.StartIndexUint32;
    const char* const end = message.data() + message.size();
    // One character separates two numbers, and the floats follow the integers in the same way, so
    // the second loop goes on where the first has stopped.
    for (auto& each : uints) at = std::from_chars(at, end, each).ptr + 1;
    for (auto& each : floats) at = std::from_chars(at, end, each).ptr + 1;
    benchmark::DoNotOptimize(uints.data());
    benchmark::DoNotOptimize(floats.data());
  }
}
BENCHMARK(ReadsFrameWithFromChars)->Arg(10)->Arg(100);

// Decodes and parses a difference frame.
void ParsesFrame(benchmark::State& state) {
  const std::string message = MovesElements(state.range(0));
  const auto header = QvxCommHeader::Read(message);
  MessageQueue queue(4, true);
  FrameData data;
  data.Diff = true;
  RenderList order;
  const auto parse = [&] {
    MessageQueue::Slot& slot = queue.WriteSlot();
    std::size_t position = header.StartIndexUint32;
    StringPayloadDecoder::ConvertToUIntsOnePass(message, header.NumUint32, position, slot.Uints);
    // Steps over the separator between the last integer and the first float.
    ++position;
    StringPayloadDecoder::ConvertToFloatsOnePass(message, header.NumFloat, position, slot.Floats);
    data.Process(slot.Uints, slot.Floats, order);
    benchmark::DoNotOptimize(data.Sprite2DCommands.data());
    // The data is used again for the next frame and has to start empty.
    data.Clear();
  };
  // The first run lets the buffers grow to their size; only after it are allocations counted.
  parse();
  const std::int64_t before = Allocations();
  for (auto _ : state) parse();
  if (Allocations() != before) state.SkipWithError("A frame allocated memory");
}
BENCHMARK(ParsesFrame)->Arg(10)->Arg(100);

// Also applies it to the scene.
void AppliesFrame(benchmark::State& state, const std::string& command) {
  Platform::Use<IScreen>(std::make_shared<VirtualScreen>());
  const auto engine = Make<Engine>();
  LayerScene layer;
  // The hash that the sprites and texts of MovesElements use.
  layer.AddTexture(5);
  auto& pipeline = layer.Root.Add<RenderPipeline>();
  pipeline.CreatePipes(true);
  // The two messages differ by 3 in their places and take turns, so each frame really moves the
  // elements. One message repeated would change nothing after its first use.
  const std::string messages[] = {MovesElements(state.range(0)), MovesElements(state.range(0), 3)};
  const QvxCommHeader headers[] = {QvxCommHeader::Read(messages[0]), QvxCommHeader::Read(messages[1])};
  std::size_t next = 0;
  const auto apply = [&] {
    // Both messages are built as "diff"; this flag alone decides whether a frame counts as a
    // difference or a full one.
    pipeline.AddFrameDataRaw(messages[next], headers[next], command == "diff");
    // Calls the update directly, so that the time is that of the pipeline and not of a whole
    // engine step.
    static_cast<Component&>(pipeline).OnUpdate(0);
    next = 1 - next;
  };
  // Applies each message twice, with engine steps between, so that the elements exist and the
  // buffers have grown before allocations are counted.
  for (int i = 0; i < 4; ++i) {
    apply();
    engine->Step(0.01f);
  }
  const std::int64_t before = Allocations();
  for (auto _ : state) apply();
  if (Allocations() != before) state.SkipWithError("A frame allocated memory");
}
BENCHMARK_CAPTURE(AppliesFrame, difference, "diff")->Arg(10)->Arg(100);
BENCHMARK_CAPTURE(AppliesFrame, full, "render")->Arg(10)->Arg(100);

}  // namespace
}  // namespace qs::script_rendering
