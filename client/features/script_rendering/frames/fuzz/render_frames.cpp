/*
 * Turns the fuzzer's bytes into frame messages and runs them through a RenderPipeline on a fake
 * platform. One Game serves the whole process: Play alternates between nearly valid commands and
 * malformed text until the bytes run out, and Send hands each message to the pipeline and steps
 * the engine. Since later inputs meet the same Game, Play ends by removing the elements its frames
 * may have made. An exception that the engine reports aborts the process, which libFuzzer records
 * as a crash.
 */
#include <fuzzer/FuzzedDataProvider.h>

#include <cstdlib>
#include <exception>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/exception.h"
#include "base/json.h"
#include "client/features/script_rendering/frames/render_pipeline.h"
#include "client/features/script_rendering/frames/string_payload_decoder.h"
#include "client/features/script_rendering/frames/testing/page_frame.h"
#include "client/features/script_rendering/materials/mask_material.h"
#include "client/features/script_rendering/objects/testing/layer_scene.h"
#include "engine/input/virtual_screen.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/installed.h"

namespace qs::script_rendering {
namespace {

// A game with one texture, one rectangular and one stencil mask. It draws what the input says, and removes it again.
class Game {
 public:
  Game() {
    _platform.Log->SetMinimum(LogKind::Exception);
    _engine->Failed() += [](const std::exception_ptr&) { std::abort(); };
    _layer.AddTexture(1);
    _layer.Masks.LoadMask(std::make_shared<MaskMaterial>(MaskMaterial{1, 1, {1}, 1}));
    std::uint32_t hash = 0;
    _layer.Masks.CreateComplexMask(
        Json::Parse(
            R"({"bank": 1, "bitPlane": 2, "HashAssetId": 2, "ModelVertices": [0, 0, 0, 1, 0, 0, 1, 1, 0, 0, 0, 0,
                        1, 1, 0, 0, 1, 0, 0, 0, 0]})"),
        hash);
    _pipeline.CreatePipes(true);
  }

  // Ends for every input, since each round takes at least the byte of ConsumeBool.
  void Play(FuzzedDataProvider& input) {
    while (input.remaining_bytes() > 0) {
      if (input.ConsumeBool()) {
        SendCommands(input);
      } else {
        SendText(input);
      }
    }
    PageFrame removal;
    removal.Add({8194, static_cast<std::uint32_t>(_elements.size())});
    // A removal is its code, a count and that many ids, so the count above has to match what is
    // appended here.
    removal.Words.insert(removal.Words.end(), _elements.begin(), _elements.end());
    _elements.clear();
    Send(removal.ToMessage("diff"));
  }

 private:
  // Whole commands with ids that meet each other, of which some words and floats are then replaced.
  void SendCommands(FuzzedDataProvider& input) {
    const bool isDiff = input.ConsumeBool();
    PageFrame frame;
    for (int left = input.ConsumeIntegralInRange(1, 16); left > 0; --left) AddCommand(input, frame);
    // Once the input is used up, ConsumeBool gives false, which ends this loop and the next. At
    // least one command was added before, so size() - 1 does not wrap.
    while (input.ConsumeBool()) {
      frame.Words[input.ConsumeIntegralInRange<std::size_t>(0, frame.Words.size() - 1)] =
          input.ConsumeBool() ? input.ConsumeIntegral<std::uint32_t>() : input.ConsumeIntegral<std::uint8_t>();
    }
    while (!frame.Floats.empty() && input.ConsumeBool()) {
      frame.Floats[input.ConsumeIntegralInRange<std::size_t>(0, frame.Floats.size() - 1)] = Number(input);
    }
    // Every word is noted, not just the ids, because a replaced word may have become an id.
    _elements.insert(_elements.end(), frame.Words.begin(), frame.Words.end());
    Send(frame.ToMessage(isDiff ? "diff" : "render"));
  }

  static void AddCommand(FuzzedDataProvider& input, PageFrame& frame) {
    // So few ids make commands meet on the same elements, and let them hit the loaded texture and
    // masks as well as miss them.
    const auto id = [&] { return input.ConsumeIntegralInRange<std::uint32_t>(0, 7); };
    const auto numbers = [&](std::size_t count) {
      std::vector<float> floats(count);
      for (float& each : floats) each = Number(input);
      return floats;
    };
    std::optional<PageFrame::Mask> mask;
    if (input.ConsumeBool()) mask = {id(), id(), id()};
    std::optional<PageFrame::Extension> extended;
    if (input.ConsumeBool()) extended = {id(), id(), id()};
    std::vector<float> transforms;
    if (input.ConsumeBool()) {
      transforms = numbers(input.ConsumeIntegralInRange<std::size_t>(2, 16));
      // The second float is the length that ReadTransforms expects after the two leading ones: 10
      // floats in all give 8. The first, the number of transforms, stays arbitrary.
      transforms[1] = static_cast<float>(transforms.size() - 2);
    }
    switch (input.ConsumeIntegralInRange(0, 6)) {
      case 0: {
        PageFrame::Sprite sprite{.Hash = id(), .ElementId = id(), .X = Number(input), .Width = Number(input)};
        if (input.ConsumeBool()) sprite.UVs = {Number(input), Number(input), Number(input), Number(input)};
        if (input.ConsumeBool()) sprite.Frame = id();
        sprite.ClippedBy = mask;
        sprite.Transforms = transforms;
        sprite.Extended = extended;
        return frame.AddSprite(sprite);
      }
      case 1:
        // A text's list ends with five more floats, its size, scale and alignment. They are zero
        // here and not part of the length set above.
        if (!transforms.empty()) transforms.resize(transforms.size() + 5);
        return frame.AddText({.ElementId = id(),
                              .Hashes = {id(), id(), id()},
                              .X = Number(input),
                              .ClippedBy = mask,
                              .Transforms = transforms,
                              .Extended = extended});
      case 2:
        return frame.AddRemoval({id(), id()});
      case 3:
        // 34 floats are a header of 16 and six vertices of three.
        return frame.Add({4098, id(), id(), frame.AddFloats(numbers(34))});
      case 4:
        return frame.Add({8195, id(), id(), frame.AddFloats(numbers(34)), id(), 6});
      case 5:
        // 19 floats suffice for each kind of skeleton command. An Update takes the last two words
        // as animation and skin; for a Render the 1 means no mask.
        return frame.Add({8197, id(), id(), frame.AddFloats(numbers(19)), id(), 0, id(), 1, id()});
      default:
        return frame.AddSound(id(), id(), id(), id());
    }
  }

  static float Number(FuzzedDataProvider& input) {
    // Gives halves from -64 to 63, so 5 becomes 2.5. The largest byte becomes 1e38 instead, which
    // is finite but overflows in many products.
    const auto number = input.ConsumeIntegral<std::int8_t>();
    return number == 127 ? 1e38f : static_cast<float>(number) / 2;
  }

  // Any text in place of the numbers, in a frame without commands.
  void SendText(FuzzedDataProvider& input) {
    const auto count = [&] { return std::to_string(input.ConsumeIntegral<std::int16_t>()) + ","; };
    const std::string counts = count() + count();
    Send("diff," + counts + "0," + input.ConsumeRandomLengthString());
    Send(input.ConsumeRandomLengthString());
  }

  void Send(const std::string& message) {
    try {
      _pipeline.AddFrameDataRaw(message, QvxCommHeader::Read(message), message.starts_with("diff"));
    } catch (const FormatException&) {
      return;  // the header
    }
    _engine->Step(1.0f / 32);
  }

  // Members are made in this order: the platform and the screen before the engine, and _layer
  // before _pipeline, which refers into it.
  FakePlatform _platform;
  const std::shared_ptr<VirtualScreen> _screen = Installed<IScreen, VirtualScreen>();
  const std::shared_ptr<Engine> _engine = Make<Engine>();
  LayerScene _layer;
  RenderPipeline& _pipeline = _layer.Root.Add<RenderPipeline>();
  std::vector<std::uint32_t> _elements;  // that the frames may have made
};

}  // namespace
}  // namespace qs::script_rendering

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  static qs::script_rendering::Game game;
  FuzzedDataProvider input(data, size);
  game.Play(input);
  return 0;
}
