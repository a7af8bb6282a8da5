/*
 * Checks how a page frame, one array of words and one of floats, becomes typed commands and a draw
 * order. The fixture's Process empties the shared FrameData, sets its Diff flag and reads a frame
 * built with PageFrame; the tests then look at the command lists or walk the RenderList. That list
 * lives on from one Process to the next, so a test can send a full frame and then changes to it.
 * Commands refer to their floats by a start index, and their place in the frame sets their depth.
 * Malformed input must report an error and keep what was read before it.
 */
#include "client/features/script_rendering/frames/impl/frame_data.h"

#include <gmock/gmock.h>

#include <cmath>
#include <limits>

#include "client/features/script_rendering/frames/impl/render_list.h"
#include "client/features/script_rendering/frames/testing/page_frame.h"
#include "engine/testing/stage.h"

namespace qs::script_rendering {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

constexpr float kInfinity = std::numeric_limits<float>::infinity();

class FrameDataTest : public testing::Test {
 protected:
  // Clear comes first so that the lists hold the commands of this frame alone. The draw order is
  // not reset here, because a diff builds on what the previous frame left in it.
  void Process(const PageFrame& frame, bool diff = false) {
    data.Clear();
    data.Diff = diff;
    data.Process(frame.Words, frame.Floats, order);
  }
  // The ids in their draw order.
  std::vector<std::uint32_t> Order() const {
    std::vector<std::uint32_t> ids;
    // The list asks the callback for the object of each id, in draw order. Since the answer is
    // null, no object receives a depth and the step of -1 has no effect; the walk only serves to
    // record the ids.
    order.PerformZDepthUpdates(-1, false, [&](std::uint32_t id, ObjectType) {
      ids.push_back(id);
      return nullptr;
    });
    return ids;
  }
  // The only sprite of a frame that has the given transforms.
  const Sprite2dCommand& SpriteWith(std::vector<float> transforms) {
    PageFrame frame;
    frame.AddSprite({.Transforms = std::move(transforms)});
    Process(frame);
    // Throws if the sprite was refused. The reference leads into `data`, so callers must be done
    // with it before they process another frame.
    return *data.Sprite2DCommands.at(0);
  }

  // Declared first, so that it is built before the two objects below and destroyed after them.
  Stage stage;
  FrameData data;
  RenderList order;
};

TEST_F(FrameDataTest, ReadsSprites) {
  PageFrame frame;
  frame.Words[1] = 77;  // reserved
  // The first 19 floats serve both sprites: the scale 2 and 3, the position 10 and 20, the
  // rotation in 0.1 to 0.4, then width, height and opacity. Behind them the first sprite has two
  // UV corners, and its frame number 7.9 comes last.
  const auto start =
      frame.AddFloats({2,     0,    0,     0.1f, 0, 3,   0, 0.2f, 0, 0, 4, 0.3f, 10, 20, 0.4f, 0, 100, 50, 0.5f,  //
                       0.25f, 0.5f, 0.75f, 1,    9, 7.9f});
  frame.Add({4096, 5, start, 1, 8, 0, 11, 12, 13, 1});  // with UVs, a mask and a frame
  // Mask mode 1 has no further words, whereas mode 0 above is followed by 11, 12 and 13. The type
  // 8192 appends a version, a status and the id of the previous element: 4, 2 and 1.
  frame.Add({8192, 6, start, 2, 0, 1, 0, 4, 2, 1});
  // Both commands start at the same float. That is accepted as long as the frame has at least as
  // many floats as its commands read in total.
  frame.Floats.resize(100);  // so many floats that the two may share some
  Process(frame);

  ASSERT_EQ(data.Sprite2DCommands.size(), 2u);
  const Sprite2dCommand& first = *data.Sprite2DCommands[0];
  EXPECT_EQ(first.Hash, 5u);
  EXPECT_EQ(first.ElementId, 1u);
  EXPECT_EQ(Vector3(first.X, first.Y, first.Z), Vector3(10, 20, 0));
  // The depth scale stays 1 although the page sent 4.
  EXPECT_EQ(first.Scale, Vector3(2, 3, 1));
  // The third component changes its sign, as the y of positions does in the transforms further
  // down.
  EXPECT_EQ(first.Rotation, (Quaternion{0.1f, 0.2f, -0.3f, 0.4f}));
  EXPECT_EQ(first.Width, 100);
  EXPECT_EQ(first.Height, 50);
  EXPECT_EQ(first.Opacity, 0.5f);
  // Two corners become a position and a size: 0.75 - 0.25 and 1 - 0.5 both give 0.5.
  EXPECT_EQ(first.UVs, (Rectangle{0.25f, 0.5f, 0.5f, 0.5f}));
  EXPECT_EQ(first.Frame, 7u);
  EXPECT_EQ(first.SpriteMaskInfo, (MaskInfo{0, 11, 12, 13}));
  EXPECT_EQ(first.Transforms(), nullptr);

  const Sprite2dCommand& second = *data.Sprite2DCommands[1];
  // This is the second command of the frame, and a command lies 0.01 deeper than the one before
  // it.
  EXPECT_FLOAT_EQ(second.Z, -0.01f);
  EXPECT_EQ(second.SpriteMaskInfo, MaskInfo{.MaskMode = 1});
  EXPECT_EQ(second.ExVersion, 4u);
  EXPECT_EQ(second.ExStatus, 2u);
  EXPECT_EQ(second.ExPreviousId, 1u);
  EXPECT_EQ(second.UVs, Rectangle());
  EXPECT_EQ(second.Frame, 0u);
}

// Status 3 marks an inserted sprite. It gets the full width of 1 only if it has neither a frame
// number nor UVs of its own; with another status, the missing UVs stay empty.
TEST_F(FrameDataTest, ShowsTheWholeTextureOfAnInsertedSprite) {
  PageFrame frame;
  const PageFrame::Extension inserted{.Status = 3};
  frame.AddSprite({.Extended = inserted});
  frame.AddSprite({.Frame = 1, .Extended = inserted});
  frame.AddSprite({.UVs = {{0, 0, 0.5f, 0.5f}}, .Extended = inserted});
  frame.AddSprite({.Extended = PageFrame::Extension{.Status = 2}});
  Process(frame);
  std::vector<float> widths;
  for (const auto& each : data.Sprite2DCommands) widths.push_back(each->UVs.Width);
  EXPECT_THAT(widths, ElementsAre(1, 0, 0.5f, 0));
}

TEST_F(FrameDataTest, ConvertsFrameNumbers) {
  // Fractions are cut off, and -1 wraps around to the largest 32-bit number. NaN and infinity have
  // no integer value, so they must be caught before the conversion and count as 0.
  for (const auto& [number, expected] : {std::pair(-1.0f, 4294967295u), {2.9f, 2u}, {NAN, 0u}, {kInfinity, 0u}}) {
    PageFrame frame;
    frame.AddSprite({.Frame = 0});
    // Without transforms the frame number is the last float, so it can be replaced here by values
    // that the helper might not write.
    frame.Floats.back() = number;
    Process(frame);
    EXPECT_EQ(data.Sprite2DCommands.at(0)->Frame, expected) << number;
  }
}

TEST_F(FrameDataTest, ReadsTexts) {
  PageFrame frame;
  frame.AddText({.ElementId = 9,
                 .Hashes = {5, 0, 5, 7},
                 .X = 3,
                 .Y = 4,
                 .Color = 0x11223344,
                 .ClippedBy = PageFrame::Mask{1, 2, 3},
                 .Transforms = {1, 4, 1, 2, 3, 0, /* size and scale: */ 200, 30, 1.5f, 2.5f, 1.5f},
                 .Extended = PageFrame::Extension{6, 3, 8}});
  frame.AddText({.ElementId = 10, .Color = 1});
  Process(frame);

  ASSERT_EQ(data.Text2DCommands.size(), 2u);
  const Text2dCommand& text = *data.Text2DCommands[0];
  EXPECT_EQ(text.ElementId, 9u);
  EXPECT_EQ(text.CharCount, 4u);
  EXPECT_TRUE(text.Dirty);
  EXPECT_EQ(text.TextColor, 0x11223344u);
  EXPECT_THAT(text.CharacterTextureHashes, ElementsAre(5u, 0u, 5u, 7u));
  // Counts the different hashes other than 0, here 5 and 7.
  EXPECT_EQ(text.MaterialCount, 2);
  EXPECT_TRUE(text.IsMultiTexture());
  EXPECT_EQ(text.Position, Vector3(3, 4, 0));
  EXPECT_EQ(text.Scale, Vector3(1, 1, 1));
  // Each of the four characters has six corners, so index 8 is the third corner of the second
  // character.
  ASSERT_EQ(text.CharacterPositions.size(), 24u);
  EXPECT_EQ(text.CharacterPositions[8], (Vector2{10, 10}));
  ASSERT_EQ(text.CharacterUVs.size(), 24u);
  EXPECT_EQ(text.CharacterUVs[8], (Vector2{0, 1}));
  EXPECT_EQ(text.TextMaskInfo, (MaskInfo{0, 1, 2, 3}));
  EXPECT_EQ(text.ExVersion, 6u);
  EXPECT_EQ(text.ExStatus, 3u);
  EXPECT_EQ(text.ExTrackerLast, 8u);

  ASSERT_NE(text.Transforms(), nullptr);
  EXPECT_EQ(text.Transforms()->Transforms.at(0).Translation, Vector3(1, -2, 3));
  EXPECT_EQ(text.Transforms()->Width, 200);
  EXPECT_EQ(text.Transforms()->Height, 30);
  EXPECT_EQ(text.Transforms()->ScaleX, 1.5f);
  EXPECT_EQ(text.Transforms()->ScaleY, 2.5f);
  // The last float, 1.5, is rounded to 2 and not cut off.
  EXPECT_EQ(text.Transforms()->Alignment, 2);

  const Text2dCommand& empty = *data.Text2DCommands[1];
  EXPECT_FLOAT_EQ(empty.Position.Z, -0.01f);
  EXPECT_THAT(empty.CharacterPositions, IsEmpty());
  EXPECT_EQ(empty.MaterialCount, 0);
  EXPECT_EQ(empty.Transforms(), nullptr);
}

TEST_F(FrameDataTest, ReadsTransformsBackwards) {
  // Each row is written as the page does: the numbers, then the type.
  const struct {
    std::vector<float> Floats;
    std::string Text;
  } cases[] = {
      {{1, 2, 3, 0.5f}, "T, (1.000, -2.000, 3.000), (0.000, 0.000, 0.000, 1.000), (0.000, 0.000, 0.000), (0.000, "},
      {{1, 2, 3, 4, 1}, "R, (0.000, 0.000, 0.000), (1.000, 2.000, -3.000, 4.000), (0.000, 0.000, 0.000), (0.000, "},
      {{1, 2, 3, 2.5f}, "S, (0.000, 0.000, 0.000), (0.000, 0.000, 0.000, 1.000), (1.000, 2.000, 3.000), (0.000, "},
      {{1, 2, 3, 3}, "P, (0.000, 0.000, 0.000), (0.000, 0.000, 0.000, 1.000), (0.000, 0.000, 0.000), (1.000, -2.000, "},
      {{1, 2, 3, 4, 5, 6, 3.5f}, "TS, (4.000, -5.000, 6.000), (0.000, 0.000, 0.000, 1.000), (1.000, 2.000, 3.000), ("},
      {{1, 2, 3, 4, 5, 6, 7, 5}, "TR, (5.000, -6.000, 7.000), (1.000, 2.000, -3.000, 4.000), (0.000, 0.000, 0.000), "},
      {{1, 2, 3, 6}, "TP, (1.000, -2.000, 3.000), "},
      {{7}, "???, "},
      {{-1}, "???, "},
      {{NAN}, "???, "},
      {{kInfinity}, "???, "},
  };
  for (const auto& each : cases) {
    // A block starts with the number of transforms and the number of floats that follow. The
    // length includes the types but not these two: {1, 2, 3, 0.5} has length 4.
    std::vector<float> block{1, static_cast<float>(each.Floats.size())};
    block.insert(block.end(), each.Floats.begin(), each.Floats.end());
    const auto* transforms = SpriteWith(block).Transforms();
    ASSERT_NE(transforms, nullptr) << each.Text;
    // The text goes on with further fields, so each row gives only as much as tells its type and
    // values.
    EXPECT_THAT(transforms->ToString(), testing::StartsWith(" " + each.Text));
  }

  // The last one is written first.
  const auto& list = *SpriteWith({2.9f, 8.1f, 1, 2, 3, 2, 10, 20, 30, 0}).Transforms();
  // Unlike the types, the count and the length are cut off: 2.9 gives two transforms and 8.1 gives
  // eight floats. Rounding would ask for a third transform.
  ASSERT_EQ(list.Transforms.size(), 2u);
  EXPECT_EQ(list.Transforms[0].Translation, Vector3(10, -20, 30));
  EXPECT_EQ(list.Transforms[1].Scale, Vector3(1, 2, 3));
  EXPECT_EQ(list.Signature, 66);
  // A count of 0.9 becomes 0, which means no list at all, not an empty one.
  EXPECT_EQ(SpriteWith({0.9f, 0}).Transforms(), nullptr);
}

// The UVs and the frame number are optional and stand before the transforms, so the start of the
// block differs between these sprites. An offset that ignores one of them would give another
// signature or an error.
TEST_F(FrameDataTest, FindsTransformsBehindUVsAndFrame) {
  PageFrame frame;
  const std::vector<float> block{1, 4, 1, 2, 3, 0};
  frame.AddSprite({.Transforms = block});
  frame.AddSprite({.UVs = {{0, 0, 1, 1}}, .Transforms = block});
  frame.AddSprite({.Frame = 1, .Transforms = block});
  frame.AddSprite({.UVs = {{0, 0, 1, 1}}, .Frame = 1, .Transforms = block});
  Process(frame);
  ASSERT_EQ(data.Sprite2DCommands.size(), 4u);
  for (const auto& each : data.Sprite2DCommands) {
    ASSERT_NE(each->Transforms(), nullptr);
    EXPECT_EQ(each->Transforms()->Signature, 6);
    // The list also carries the depth of its command, which differs for each of the four sprites.
    EXPECT_EQ(each->Transforms()->ZOverride, each->Z);
  }
}

TEST_F(FrameDataTest, ReadsMasks) {
  PageFrame frame;
  // A matrix of 16 floats with the scale 2, 3, 4 and the position 100, 200, 300. The loop below
  // adds the two triangles of a rectangle from (10, 20) to (40, 50).
  std::vector<float> floats{2, 0, 0, 0, 0, 3, 0, 0, 0, 0, 4, 0, 100, 200, 300, 0};
  for (const auto& [x, y] : {std::pair(10.0f, 50.0f), {10, 20}, {40, 20}, {40, 20}, {40, 50}, {10, 50}}) {
    floats.insert(floats.end(), {x, y, 5});
  }
  frame.Add({4098, 7, 8, frame.AddFloats(floats)});
  // A stencil's vertices also come after 16 floats, which are left at 0 here.
  std::vector<float> vertices(16);
  vertices.insert(vertices.end(), {1, 2, 3, 4, 5, 6});
  frame.Add({8195, 9, 10, frame.AddFloats(vertices), 11, 2});
  Process(frame);

  ASSERT_EQ(data.UpdateMaskCommands.size(), 1u);
  const UpdateMaskCommand& mask = data.UpdateMaskCommands[0];
  // The corner (10, 50) is scaled and moved: 100 + 2 * 10 = 120, and 200 + 3 * 50 = 350 with its
  // sign changed. The depth is moved without being scaled: 300 + 5 = 305. The size, 40 - 10 by 50
  // - 20, is that before scaling.
  EXPECT_EQ(mask.ToString(),
            "UpdateMaskCommand, Hash: 8 RootId: 7 X: 120 Y: -350 Z: 305 ScaleX: 2 ScaleY: 3 ScaleZ: 4 SizeX: 30 "
            "SizeY: 30");
  // Vertices are relative to the lowest x and y of the rectangle: (10, 50) becomes (0, 30).
  EXPECT_EQ(mask.Vertices[0], Vector3(0, 30, 0));

  ASSERT_EQ(data.UpdateMaskExCommands.size(), 1u);
  const UpdateMaskExCommand& stencil = data.UpdateMaskExCommands[0];
  EXPECT_EQ(stencil.ToString(), "UpdateMaskExCommand. ElementId: 9, Hash: 10, Version: 11, NumVertices: 2");
  // One list has the y values with their sign changed, the other keeps the numbers as the page
  // sent them.
  EXPECT_THAT(stencil.Vertices, ElementsAre(Vector3(1, -2, 3), Vector3(4, -5, 6)));
  EXPECT_THAT(stencil.FVertices, ElementsAre(1, 2, 3, 4, 5, 6));
}

TEST_F(FrameDataTest, ReadsSoundsAndSkeletons) {
  PageFrame frame;
  frame.Add({4102, 1, 2, 3, 2, 150, 0});
  frame.Add({4102, 4, 5, 6, 9, 0, 1});
  std::vector<float> floats{1, 0, 0, 0.1f, 0, 2, 0, 0.2f, 0, 0, 0, 0.3f, 30, 40, 0.4f, 0, 5, 6, 0.5f};
  const auto start = frame.AddFloats(floats);
  // The three skeletons start at the same float. The second copy is not referred to; it makes the
  // frame long enough for what they read together.
  frame.AddFloats(floats);
  // The word after the type selects the form: 1 renders and ends with a mask, 0 updates and ends
  // with an animation and a skin, and 2 has neither.
  frame.Add({8197, 1, 20, start, 21, 0, 22, 1});
  frame.Add({8197, 0, 20, start, 23, 0, 22, 24, 25});
  frame.Add({8197, 2, 20, start, 26, 0, 22});
  Process(frame);

  ASSERT_EQ(data.SoundCommands.size(), 2u);
  // The volume arrives in percent, so 150 becomes 1.5.
  EXPECT_EQ(data.SoundCommands[0].ToString(),
            "SoundCommand, InstanceId: 1 SoundHash: 2 AudioClipHash: 3 Operation: Volume Volume: 1.5 LoopCount: 0");
  // A last word of 1 means an endless loop, kept as -1. The unknown operation 9 is passed on as it
  // is.
  EXPECT_EQ(data.SoundCommands[1].LoopCount, -1);
  EXPECT_EQ(data.SoundCommands[1].Operation, 9u);

  ASSERT_EQ(data.SkeletonCommands.size(), 3u);
  // The two sounds took the places 0 and 1, so the first skeleton lies at -0.02.
  EXPECT_EQ(data.SkeletonCommands[0].ToString(),
            "SkeletonCommand, CommandType: Render ElementId: 21 SkeletonMaterialHash: 20 Rotation: (0.100, 0.200, "
            "-0.300, 0.400) MaskInfo: MaskMode: 1 MaskRootId: 0 MaskBank: 0 MaskBits: 0 Position: (30.000, 40.000, "
            "-0.020) InsertAfter: 22 Scale: (1.000, 2.000) Width: 5 Height: 6 Opacity: 0.5");
  // An update reads the same floats differently: the first is the elapsed time, and 0.1, the
  // fourth, is the x scale.
  EXPECT_EQ(data.SkeletonCommands[1].ToString(),
            "SkeletonCommand, CommandType: Update ElementId: 23 SkeletonMaterialHash: 20 AnimationId: 24 SkinId: 25 "
            "MaskInfo: MaskMode: 0 MaskRootId: 0 MaskBank: 0 MaskBits: 0 Position: (0.000, 0.000, -0.030) InsertAfter: "
            "22 Scale: (0.100, 0.000) ElapsedTime: 1");
  EXPECT_EQ(data.SkeletonCommands[2].AnimationId, 0u);
  EXPECT_FALSE(data.ContainsGraphicalData());
}

TEST_F(FrameDataTest, SkipsCommandsWithoutEffect) {
  PageFrame frame;
  frame.Add({4099, 8196});  // two masks, each with an operand that looks like a command
  frame.Add({4100, 5});
  frame.Add({4101, 8196});
  frame.Add({8196});
  frame.Add({4103});
  frame.Add({8191});
  frame.AddRemoval({1, 2});
  frame.AddSprite({.ElementId = 3});
  Process(frame);
  EXPECT_THAT(data.RemoveElements, ElementsAre(1u, 2u));
  EXPECT_TRUE(data.ContainsGraphicalData());
  ASSERT_EQ(data.Sprite2DCommands.size(), 1u);
  // Seven commands come before the sprite, and the removal of two ids is one of them. An operand
  // mistaken for a command would shift this depth.
  EXPECT_FLOAT_EQ(data.Sprite2DCommands[0]->Z, -0.07f);  // each command takes a place
}

// In a full frame the order of the commands counts, and the previous ids are ignored: element 2
// names 0, yet stays second. In a diff, 0 means the front, and an element without a previous id
// goes to the end.
TEST_F(FrameDataTest, KeepsTheDrawOrder) {
  const auto after = [](std::uint32_t previous) { return PageFrame::Extension{.PreviousId = previous}; };
  PageFrame full;
  full.AddSprite({.ElementId = 1});
  full.AddText({.ElementId = 2, .Extended = after(0)});
  full.AddSprite({.ElementId = 3, .Extended = after(1)});
  Process(full);
  EXPECT_THAT(Order(), ElementsAre(1u, 2u, 3u));

  PageFrame changes;
  changes.AddSprite({.ElementId = 4, .Extended = after(1)});
  changes.AddText({.ElementId = 2, .Extended = after(0)});
  changes.AddSprite({.ElementId = 5});
  changes.AddSprite({.ElementId = 6, .Extended = after(99)});
  // The skeleton below starts at float 0, which the first sprite uses as well. These floats keep
  // the total that is read within the frame.
  changes.AddFloats(std::vector<float>(5));
  changes.Add({8197, 2, 0, 0, 7, 0, 3});
  Process(changes, true);
  // From 1 2 3, inserting 4 gives 1 4 2 3, moving 2 to the front gives 2 1 4 3, and 5 is appended.
  // Element 6 finds no 99 and gets no place, though its command is kept. Then 7 goes behind 3.
  EXPECT_THAT(Order(), ElementsAre(2u, 1u, 4u, 3u, 7u, 5u));
  EXPECT_EQ(data.Sprite2DCommands.size(), 3u);

  Process(full);
  EXPECT_THAT(Order(), ElementsAre(1u, 2u, 3u));
  // An empty full frame clears the order, whereas an empty diff would have nothing to change.
  Process(PageFrame());
  EXPECT_THAT(Order(), IsEmpty());
}

TEST_F(FrameDataTest, StopsAtAMalformedCommand) {
  // Too large for a signed 32-bit number, which is why the error shows it as 4000000000 -
  // 4294967296 = -294967296.
  const std::uint32_t many = 4'000'000'000;
  const struct {
    std::vector<std::uint32_t> Command;
    std::string Error;
  } cases[] = {
      {{7}, "Unknown command type: 7"},
      {{8198}, "Unknown command type: 8198"},
      {{many}, "Unknown command type: -294967296"},
      {{}, "The frame ends within a command."},
      {{8194, many, 1}, "The frame ends within a command."},
      {{4096, 5, 0, 1, 0, 0, 1}, "The frame ends within a command."},
      {{4096, 5, many, 1, 0, 1, 0}, "A command has floats outside its frame."},
      {{4096, 5, 22, 1, 0, 1, 0}, "A command has floats outside its frame."},
      {{4097, 0, many, 1, 1, 0, 1}, "The frame ends within a command."},
      {{4097, 0, 1, 1, 1, 0, 5, 1}, "A command has floats outside its frame."},
      {{8195, 1, 1, 0, 1, many}, "A command has floats outside its frame."},
      {{8195, 1, 1, many, 1, 0}, "A command has floats outside its frame."},
      {{4098, 1, 1, 20}, "A command has floats outside its frame."},
      {{8197, 1, 1, 40, 1, 1, 1, 1}, "A command has floats outside its frame."},
      {{4096, 5, 0, 1, 0, 1, 0}, "Commands share their floats."},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Error);
    PageFrame frame;
    frame.AddSprite({.ElementId = 1});
    // A sprite reads at least 19 floats, so these 18 are one too few for a second sprite. The last
    // case starts at float 0, within the frame, and fails only because of this total.
    frame.AddFloats(std::vector<float>(18));
    frame.Words.insert(frame.Words.end(), each.Command.begin(), each.Command.end());
    // The first word is the number of commands. With this claim the reader goes on to the
    // malformed command, and even the case without one runs into the end of the words.
    frame.Words.front() = many;
    stage.ExpectError(each.Error);
    Process(frame);
    // The sprite before the malformed command survives, both as a command and in the draw order.
    EXPECT_EQ(data.Sprite2DCommands.size(), 1u);
    EXPECT_EQ(data.Text2DCommands.size() + data.UpdateMaskExCommands.size(), 0u);
    EXPECT_THAT(Order(), ElementsAre(1u));
  }
  stage.ExpectError("The frame ends within a command.");
  // Here even the word with the number of commands is absent.
  data.Process({}, {}, order);
}

// The length has to match what the transforms use up from the end. Two transforms do not fit into
// one float, a translation needs three numbers before its type, and the 9 that is left over in the
// fourth case is refused too. An infinite length counts as 0.
TEST_F(FrameDataTest, RefusesMalformedTransforms) {
  const struct {
    std::vector<float> Transforms;
    std::string Error;
  } cases[] = {
      {{2, 1, 7}, "A list of transforms is too short."},
      {{1, kInfinity}, "A list of transforms is too short."},
      {{1, 3, 2, 3, 0}, "A transform is incomplete."},
      {{1, 5, 9, 1, 2, 3, 0}, "A list of transforms is too long."},
      {{1, 99}, "A command has floats outside its frame."},
      {{1e9f, 1e9f}, "A command has floats outside its frame."},
      {{1}, "A command has floats outside its frame."},
  };
  for (const auto& each : cases) {
    PageFrame frame;
    frame.AddSprite({.ElementId = 1, .Transforms = each.Transforms});
    stage.ExpectError(each.Error);
    Process(frame);
    // The whole sprite is dropped, not just its transforms.
    EXPECT_THAT(data.Sprite2DCommands, IsEmpty());
  }
}

#if __has_feature(address_sanitizer)
// Declared by hand; the sanitizer's runtime provides it. It returns 0 if the hooks could not be
// installed.
extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*)(const volatile void*, std::size_t),
                                                         void (*)(const volatile void*));

TEST_F(FrameDataTest, MovesKnownElementsWithoutAllocating) {
  // Static, so that the hooks need no capture and convert to plain function pointers.
  // Thread-local, so that allocations of other threads do not count.
  static thread_local int allocations = 0;
  ASSERT_TRUE(__sanitizer_install_malloc_and_free_hooks([](const volatile void*, std::size_t) { ++allocations; },
                                                        [](const volatile void*) {}));
  PageFrame frame;
  // Odd ids are sprites and even ids texts, 300 of each, chained by their previous ids. The texts
  // have between 1 and 49 characters, so buffers of different sizes must be reused.
  for (std::uint32_t id = 1; id <= 600; id += 2) {
    const PageFrame::Extension behind{.PreviousId = id - 1};
    frame.AddSprite({.ElementId = id, .Transforms = {1, 4, 1, 2, 3, 0}, .Extended = behind});
    frame.AddText({.ElementId = id + 1, .Hashes = std::vector<std::uint32_t>(id % 50, 5), .Extended = behind});
  }
  // Building the frame has allocated. If nothing was counted, the hooks do not work and the zeros
  // below would prove nothing.
  ASSERT_GT(allocations, 0);
  for (const bool diff : {false, true}) {
    // The first round may allocate, as it creates the commands and lets the buffers grow. The
    // second one must manage with what Clear has kept.
    Process(frame, diff);
    data.Clear();
    allocations = 0;
    Process(frame, diff);
    // Copied before the checks, which may allocate themselves.
    const int counted = allocations;
    EXPECT_EQ(counted, 0);
    EXPECT_EQ(data.Sprite2DCommands.size() + data.Text2DCommands.size(), 600u);
  }
}
#endif

}  // namespace
}  // namespace qs::script_rendering
