/*
 * Runs the pipeline against a small scene, from the text of a page message to the sprites that are
 * visible. Send turns a PageFrame into a message, reads its header and queues it; a step of the
 * stage then applies one queued frame. The tests cover the queue's limits, the order of work
 * within a frame, and calls that the page makes while a frame is being applied.
 */
#include "client/features/script_rendering/frames/render_pipeline.h"

#include <gmock/gmock.h>

#include <functional>

#include "client/features/script_rendering/bridge/callback_interface.h"
#include "client/features/script_rendering/files/tessaline_files.h"
#include "client/features/script_rendering/frames/string_payload_decoder.h"
#include "client/features/script_rendering/frames/testing/page_frame.h"
#include "client/features/script_rendering/materials/testing/scene_file_writer.h"
#include "client/features/script_rendering/objects/sprite_2d.h"
#include "client/features/script_rendering/objects/testing/layer_scene.h"
#include "client/features/script_rendering/objects/text_2d.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_files.h"
#include "engine/testing/stage.h"

namespace qs::script_rendering {
namespace {

using testing::ElementsAre;

// Stands in for the page. It counts the reports of the first frame and can run a test's code
// inside that call, which is while the pipeline is still applying the frame.
struct Page final : CallbackInterface {
  Page() = default;
  using CallbackInterface::Register;

  void SendCommandToTessaline(const std::string&, const std::string&) override {}
  void SendExternalVideoEvent(const std::string&, const std::string&) override {}
  void FindElementIdForPathInSceneGraph(const std::string&, const std::string&, Callback<const std::string&>) override {
  }
  void InformFirstFrameRendered() override {
    ++FirstFrames;
    if (OnFirstFrame) OnFirstFrame();
  }
  void FireErrorEvent(const std::string&, bool) override {}

  int FirstFrames = 0;
  std::function<void()> OnFirstFrame;
};

class RenderPipelineTest : public testing::Test {
 protected:
  // The page must be registered before a frame is applied, or its report would have no receiver.
  // CreatePipes gives the pipeline the queue that Send fills.
  RenderPipelineTest() {
    page->Register();
    layer.AddTexture(kTexture);
    pipeline.CreatePipes(false);
  }

  void Send(const PageFrame& frame, const std::string& command = "render") {
    const std::string message = frame.ToMessage(command);
    pipeline.AddFrameDataRaw(message, QvxCommHeader::Read(message), command == "diff");
  }
  // A frame that only shows this sprite.
  static PageFrame SpriteFrame(std::uint32_t id) {
    PageFrame frame;
    frame.AddSprite({.Hash = kTexture, .ElementId = id});
    return frame;
  }
  std::string Shown() const {
    std::string ids;
    for (std::uint32_t id = 1; id < 10; ++id) {
      // A sprite can exist without being shown, so it must also be active.
      const Sprite2d* sprite = layer.Objects.FindSprite(id);
      if (sprite && sprite->EngineRef()->IsActive()) ids += std::to_string(id);
    }
    return ids;
  }
  float DepthOf(std::uint32_t id, ObjectType type = ObjectType::Sprite) const {
    // The element must exist, as the result of Find is not checked.
    return layer.Objects.Find(id, type)->EngineRef()->Rect().LocalPosition().Z;
  }

  static constexpr std::uint32_t kTexture = 7;

  Stage stage;
  LayerScene layer;
  RenderPipeline& pipeline = layer.Root.Add<RenderPipeline>();
  const std::shared_ptr<Page> page = Make<Page>();
};

TEST_F(RenderPipelineTest, AppliesOneFramePerEngineFrame) {
  for (const std::uint32_t id : {1, 2, 3}) Send(SpriteFrame(id));
  EXPECT_EQ(Shown(), "");
  // The queue has four places. This frame takes the last one, so frame 1 is applied without a step
  // and 2, 3 and 4 remain.
  Send(SpriteFrame(4));  // the queue is full, so the oldest frame is applied
  EXPECT_EQ(Shown(), "1");
  // With nothing left in the queue, the fourth step keeps the picture.
  for (const char* each : {"2", "3", "4", "4"}) {
    stage.Step();
    EXPECT_EQ(Shown(), each);
  }
  for (const std::uint32_t id : {5, 6, 7}) Send(SpriteFrame(id));
  // The new queue is empty, so 5, 6 and 7 are lost and the picture stays.
  pipeline.CreatePipes(true);
  stage.Step();
  EXPECT_EQ(Shown(), "4");
}

TEST_F(RenderPipelineTest, GivesElementsTheirDepth) {
  PageFrame full;
  for (const std::uint32_t id : {1, 2, 3}) full.AddSprite({.Hash = kTexture, .ElementId = id});
  Send(full);
  stage.Step();
  // In a full frame the depth comes from the place of the command: the third one has 2 * -0.01.
  EXPECT_FLOAT_EQ(DepthOf(3), -0.02f);

  PageFrame changes;
  changes.AddText({.ElementId = 4, .Extended = PageFrame::Extension{.PreviousId = 2}});
  changes.AddRemoval({1});
  Send(changes, "diff");
  stage.Step();
  EXPECT_EQ(Shown(), "23");
  // A diff deals out the depths again along the draw order, now 2, 4, 3, from -0.04 in steps of
  // -0.02. Without element 2, the sprite 3 moves up to -0.06.
  EXPECT_FLOAT_EQ(DepthOf(2), -0.04f);
  EXPECT_FLOAT_EQ(DepthOf(4, ObjectType::Text), -0.06f);
  EXPECT_FLOAT_EQ(DepthOf(3), -0.08f);

  PageFrame removal;
  removal.AddRemoval({2});
  Send(removal, "diff");
  stage.Step();
  EXPECT_FLOAT_EQ(DepthOf(3), -0.06f);
}

TEST_F(RenderPipelineTest, RemovesBeforeItDraws) {
  Send(SpriteFrame(1));
  stage.Step();
  PageFrame replaced = SpriteFrame(1);
  // The removal is written behind the sprite but takes effect first. In the written order the
  // sprite would vanish.
  replaced.AddRemoval({1});
  Send(replaced, "diff");
  stage.Step();
  EXPECT_EQ(Shown(), "1");
}

TEST_F(RenderPipelineTest, LoadsAndUnloadsSceneFilesBeforeItDraws) {
  auto& files = layer.Root.Add<TessalineFiles>();
  files.GameAssetBasePath = stage.Platform().Root / "";
  pipeline.AssignTessalineFiles(&files);
  std::vector<std::string> errors;
  pipeline.AssignErrorCallback(
      [&](const std::string& message, bool isFatal) { errors.push_back(message + (isFatal ? "!" : "")); });
  stage.Platform().Files->Write(files.GameAssetBasePath + "/a.tessaline",
                                SceneFile({SceneNode::Texture(20, 1, 1, "\xFF\xFF\xFF\xFF", true)}));

  PageFrame frame;
  frame.AddSprite({.Hash = 20, .ElementId = 1});
  // The sprite needs texture 20 from this file, so the file has to be loaded before the frame is
  // drawn.
  pipeline.AddLoadAssetRequest("a.tessaline");
  Send(frame, "diff");
  stage.Step();
  EXPECT_EQ(Shown(), "1");

  // The file is unloaded first. Otherwise it would stay in use, and with it the sprite.
  pipeline.AddLoadAssetRequest("a.tessaline");
  pipeline.AddUnloadAssetRequest("a.tessaline");
  Send(PageFrame(), "diff");
  // Requests wait for the next applied frame, just as the frame itself does.
  EXPECT_EQ(Shown(), "1");
  stage.Step();
  EXPECT_EQ(Shown(), "");
  EXPECT_THAT(errors, testing::IsEmpty());

  pipeline.AddLoadAssetRequest("missing.tessaline");
  Send(frame, "diff");
  stage.Step();
  // A missing file is reported twice, first as fatal and then as not fatal. The frame that came
  // with it is applied all the same.
  EXPECT_THAT(errors, ElementsAre("Could not load file missing.tessaline!", "Could not load file missing.tessaline"));
  EXPECT_EQ(Shown(), "1");
}

TEST_F(RenderPipelineTest, ReportsTheFirstFrameWithASprite) {
  PageFrame text;
  text.AddText({.ElementId = 1});
  text.AddSound(1, 2, 1, 100);
  Send(text);
  stage.Step();
  // A text and a sound do not count as a first frame; it takes a sprite.
  EXPECT_EQ(page->FirstFrames, 0);
  for (int i = 0; i < 2; ++i) {
    Send(SpriteFrame(2));
    stage.Step();
    // The report comes once, although the loop shows the sprite twice.
    EXPECT_EQ(page->FirstFrames, 1);
  }
}

TEST_F(RenderPipelineTest, LetsThePageSendFramesWhileItAppliesOne) {
  page->OnFirstFrame = [&] {
    // Frame 1 has already left the queue, so all four places are free. The fourth of these frames
    // fills it, but the oldest is not applied while another is being applied, so frame 6 finds no
    // place.
    for (const std::uint32_t id : {2, 3, 4, 5}) Send(SpriteFrame(id));
    stage.ExpectError("A frame of the script game is dropped: the queue is full");
    Send(SpriteFrame(6));
  };
  Send(SpriteFrame(1));
  // The first step shows 1 and receives the others during that; the frames 2 to 5 then follow one
  // per step.
  for (const char* each : {"1", "2", "3", "4", "5", "5"}) {
    stage.Step();
    EXPECT_EQ(Shown(), each);
  }
}

TEST_F(RenderPipelineTest, EndsWhileItAppliesAFrame) {
  // Disposes of the pipeline from within its own Apply, which must not go on with the queue or the
  // scene afterwards.
  page->OnFirstFrame = [&] { pipeline.Dispose(); };
  Send(SpriteFrame(1));
  Send(SpriteFrame(2));
  stage.Step();
  EXPECT_EQ(RenderPipeline::Instance(), nullptr);
  // Frames and requests that come after the end are ignored, and nothing is shown, not even sprite
  // 1.
  Send(SpriteFrame(3));
  pipeline.AddLoadAssetRequest("late.tessaline");
  stage.Step(2);
  EXPECT_EQ(Shown(), "");
}

TEST_F(RenderPipelineTest, RefusesFramesThatAreTooLarge) {
  PageFrame large = SpriteFrame(1);
  // One float above the limit of 16384. The added zeros lie behind the sprite's command and are
  // not read as commands.
  large.Floats.resize(16385);
  stage.ExpectError("A frame of the script game is dropped: it is too large");
  Send(large);
  large.Floats.resize(16384);
  // The floats are back at their limit, so it is now the words, one above 4096, that are refused.
  large.Words.resize(4097);
  stage.ExpectError("A frame of the script game is dropped: it is too large");
  Send(large);
  stage.Step();
  EXPECT_EQ(Shown(), "");

  // A frame that reaches both limits exactly is still accepted.
  large.Words.resize(4096);
  Send(large);
  stage.Step();
  EXPECT_EQ(Shown(), "1");

  // Large pipes take four times as much: 16384 words and 65536 floats.
  pipeline.CreatePipes(true);
  large = SpriteFrame(2);
  large.Words.resize(16384);
  large.Floats.resize(65536);
  Send(large);
  stage.Step();
  EXPECT_EQ(Shown(), "2");
}

TEST_F(RenderPipelineTest, ContinuesAfterAMalformedFrame) {
  for (const std::string_view each : {"0", "-1,5", "1,0,4096", "2,0,8196,7,,", "4294967295,0,8194,4294967295,1"}) {
    // The header announces five integers and a negative number of floats, while most of the
    // payloads have fewer integers. In the fourth, the 2 promises two commands: 8196 is skipped
    // and 7 is unknown.
    const std::string message = "diff,5,-5," + std::string(each);
    pipeline.AddFrameDataRaw(message, QvxCommHeader::Read(message), true);
    stage.Step();
  }
  for (const char* each : {"ends within a command", "Unknown command type: 7"}) stage.ExpectError(each);
  // An ordinary frame is shown afterwards, so the malformed ones have left nothing behind that
  // blocks the queue.
  Send(SpriteFrame(1));
  stage.Step();
  EXPECT_EQ(Shown(), "1");
}

}  // namespace
}  // namespace qs::script_rendering
