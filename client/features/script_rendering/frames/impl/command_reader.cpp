/*
 * Turns the two flat arrays of a frame, words and floats, into commands. After Start, the caller
 * takes words and calls the Make method that fits; the method takes its words strictly in order,
 * so the order of the Word calls is the format itself. Floats are found by position instead, from
 * a start that is one of the words. Every access goes through Words or Floats, which check it
 * before anything is sized by it. A throw can leave a command half filled.
 */
#include "client/features/script_rendering/frames/impl/command_reader.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "base/exception.h"

namespace qs::script_rendering {
namespace {

// A sprite, a text and a skeleton start with a matrix of this size. It holds a rotation in the cells that a scale and a
// translation leave free.
constexpr std::size_t kHeaderSize = 16;
constexpr float kHasTransforms = 3;  // in the last cell
constexpr std::uint32_t kNoMask = 1;
constexpr std::uint32_t kPointsPerCharacter = 6;

// The conversion of a float outside the target's range is undefined, so such a float becomes the lowest number.
int ToInt(float whole) {
  // This is 2^31. The largest int has no exact float, so the upper bound is exclusive. NaN fails
  // both comparisons and also gives the lowest int.
  constexpr float kLimit = 2147483648.0f;
  return whole >= -kLimit && whole < kLimit ? static_cast<int>(whole) : std::numeric_limits<int>::min();
}
int RoundToEven(float value) { return ToInt(std::nearbyint(value)); }

// Negative numbers wrap around.
std::uint32_t ToUnsigned(float value) {
  // The negated test also catches NaN. The detour through a signed 64-bit integer makes -1 become
  // 4294967295; converting a negative float directly to unsigned is undefined.
  if (!(value >= -2147483648.0f && value < 4294967296.0f)) return 0;
  return static_cast<std::uint32_t>(static_cast<std::int64_t>(value));
}

// Cell 14 would be the z translation of a matrix. It can hold W because sprites, texts and
// skeletons get their z from the depth. The sign of Z is turned as in ReadTransform.
Quaternion RotationOf(std::span<const float> header) { return {header[3], header[7], -header[11], header[14]}; }

Vector3 ToVector3(std::span<const float> values) { return {values[0], values[1], values[2]}; }

Vector3 FlipY(const Vector3& vector) { return {vector.X, -vector.Y, vector.Z}; }

// Shortens the caller's span from its end. The floats taken keep the order in which they were
// written.
std::span<const float> TakeLast(std::span<const float>& floats, std::size_t count) {
  if (floats.size() < count) throw FormatException("A transform is incomplete.");
  const auto taken = floats.last(count);
  floats = floats.first(floats.size() - count);
  return taken;
}

// A transform is written backwards: its type is its last float.
void ReadTransform(std::span<const float>& floats, TessalineTransform& transform) {
  // The list is reused between frames, so old values, and the sum in Signature, have to go first.
  transform = {};
  transform.Type = RoundToEven(TakeLast(floats, 1).front());
  const auto take = [&](std::size_t count) {
    const auto taken = TakeLast(floats, count);
    // Sums the floats as sent, before any sign is turned, and without the type.
    for (const float each : taken) transform.Signature += each;
    return taken;
  };
  const auto takeRotation = [&] {
    const auto values = take(4);
    return Quaternion{values[0], values[1], -values[2], values[3]};
  };
  using Kind = TessalineTransform::Kind;
  // An unknown type takes no floats but its own, so any values written for it are taken for the
  // next transform or left over.
  switch (static_cast<Kind>(transform.Type)) {
    case Kind::Translation:
    case Kind::Place:
      transform.Translation = FlipY(ToVector3(take(3)));
      break;
    case Kind::Rotation:
      transform.Rotation = takeRotation();
      break;
    case Kind::Scale:
      transform.Scale = ToVector3(take(3));
      break;
    case Kind::Pivot:
      transform.Pivot = FlipY(ToVector3(take(3)));
      break;
    case Kind::ScaleAndTranslation:
      // The translation lies behind the scale and so is taken first: 2, 2, 1, 10, 5, 0, 4 gives
      // the scale (2, 2, 1) and the translation (10, -5, 0).
      transform.Translation = FlipY(ToVector3(take(3)));
      transform.Scale = ToVector3(take(3));
      break;
    case Kind::RotationAndTranslation:
      transform.Translation = FlipY(ToVector3(take(3)));
      transform.Rotation = takeRotation();
      break;
  }
}

void ToPoints(std::span<const float> floats, std::vector<Vector2>& points) {
  points.resize(floats.size() / 2);
  for (std::size_t i = 0; i < points.size(); ++i) points[i] = {floats[2 * i], floats[2 * i + 1]};
}

}  // namespace

// Keeps views, not copies, so both arrays have to outlive the reading of the frame.
void CommandReader::Start(std::span<const std::uint32_t> words, std::span<const float> floats) {
  _wordsLeft = words;
  _floats = floats;
  _floatsLeft = floats.size();
}

std::span<const std::uint32_t> CommandReader::Words(std::uint32_t count) {
  if (count > _wordsLeft.size()) throw FormatException("The frame ends within a command.");
  const auto words = _wordsLeft.first(count);
  _wordsLeft = _wordsLeft.subspan(count);
  return words;
}

std::span<const float> CommandReader::Floats(std::uint64_t start, std::uint64_t count) {
  // Testing start first keeps the subtraction from wrapping, and start + count is never formed, so
  // it cannot overflow.
  if (start > _floats.size() || count > _floats.size() - start) {
    throw FormatException("A command has floats outside its frame.");
  }
  // Counts floats, not positions: in a frame of 100, two commands that read the same 60 fail at
  // the second, as only 40 are left.
  if (count > _floatsLeft) throw FormatException("Commands share their floats.");
  _floatsLeft -= static_cast<std::size_t>(count);
  return _floats.subspan(static_cast<std::size_t>(start), static_cast<std::size_t>(count));
}

MaskInfo CommandReader::ReadMaskInfo() {
  MaskInfo mask{.MaskMode = Word()};
  // Without a mask the word stands alone. Any other mode is followed by three more words, even one
  // that does not clip.
  if (mask.MaskMode == kNoMask) return mask;
  mask.MaskRootId = Word();
  mask.MaskBank = Word();
  mask.MaskBits = Word();
  return mask;
}

void CommandReader::MakeSprite2dCommand(float depth, bool isExtended, Sprite2dCommand& assignTo) {
  assignTo.Hash = Word();
  const std::uint32_t start = Word();
  assignTo.ElementId = Word();
  assignTo.Dirty = Word() != 0;
  assignTo.SpriteMaskInfo = ReadMaskInfo();
  assignTo.Animate = Word() != 0;

  // A UV rectangle adds four floats and an animation two, of which only the second is read. With
  // both, the frame number is float 24 and the transforms start after 25 floats.
  const std::size_t frameAt = kHeaderSize + (assignTo.Dirty ? 7 : 3);
  const std::size_t size = frameAt + (assignTo.Animate ? 2 : 0);
  const auto floats = Floats(start, size);
  assignTo.Scale = {floats[0], floats[5], 1};
  assignTo.Rotation = RotationOf(floats);
  assignTo.X = floats[12];
  assignTo.Y = floats[13];
  assignTo.Z = depth;
  assignTo.Width = floats[16];
  assignTo.Height = floats[17];
  assignTo.Opacity = floats[18];
  // Sent as two corners, kept as a corner and a size: 0.25, 0.5, 0.75, 1 becomes (0.25, 0.5) with
  // the size (0.5, 0.5).
  if (assignTo.Dirty) assignTo.UVs = {floats[19], floats[20], floats[21] - floats[19], floats[22] - floats[20]};
  if (assignTo.Animate) assignTo.Frame = ToUnsigned(floats[frameAt + 1]);
  assignTo.HasTransforms = floats[15] == kHasTransforms &&
                           ReadTransforms(start + std::uint64_t{size}, depth, false, assignTo.TransformStorage);

  if (!isExtended) return;
  assignTo.ExVersion = Word();
  assignTo.ExStatus = Word();
  assignTo.ExPreviousId = Word();
  const bool isInserted = assignTo.ExStatus == static_cast<std::uint32_t>(Sprite2dCommand::QvxStatus::Inserted);
  // An inserted sprite without a rectangle shows the whole texture. The test relies on Reset
  // having cleared the UVs of the last use.
  if (isInserted && !assignTo.Animate && assignTo.UVs.Width == 0) assignTo.UVs = {0, 0, 1, 1};
}

void CommandReader::MakeText2dCommand(float depth, bool isExtended, Text2dCommand& assignTo) {
  const std::uint32_t start = Word();
  assignTo.CharCount = Word();
  assignTo.ElementId = Word();
  assignTo.Dirty = Word() != 0;
  assignTo.TextColor = Word();
  // The hashes stand between the colour and the mask. This also bounds CharCount by the words of
  // the frame before any list grows.
  const auto hashes = Words(assignTo.CharCount);
  assignTo.TextMaskInfo = ReadMaskInfo();

  const auto header = Floats(start, kHeaderSize);
  assignTo.Scale = {header[0], header[5], header[10]};
  assignTo.Rotation = RotationOf(header);
  assignTo.Position = {header[12], header[13], depth};

  assignTo.CharacterTextureHashes.assign(hashes.begin(), hashes.end());
  // Counts distinct textures without the invisible characters: 5, 0, 7, 5 is sorted to 5, 5, 7 and
  // gives 2.
  _textures.assign(hashes.begin(), hashes.end());
  std::erase(_textures, 0u);
  std::sort(_textures.begin(), _textures.end());
  assignTo.MaterialCount = static_cast<int>(std::unique(_textures.begin(), _textures.end()) - _textures.begin());

  // In 64 bits, since twelve times a large count would wrap. Three characters have 36 floats of
  // positions from start + 16, 36 of UVs from start + 52, and transforms from start + 88.
  const std::uint64_t size = std::uint64_t{assignTo.CharCount} * kPointsPerCharacter * 2;
  const std::uint64_t positionsAt = start + std::uint64_t{kHeaderSize};
  ToPoints(Floats(positionsAt, size), assignTo.CharacterPositions);
  ToPoints(Floats(positionsAt + size, size), assignTo.CharacterUVs);
  assignTo.HasTransforms =
      header[15] == kHasTransforms && ReadTransforms(positionsAt + 2 * size, depth, true, assignTo.TransformStorage);

  if (!isExtended) return;
  assignTo.ExVersion = Word();
  assignTo.ExStatus = Word();
  assignTo.ExTrackerLast = Word();
}

// Reads a count, a length, that many floats and, for texts, five more. A translation and a scale
// have the count 2 and the length 8, as each is three floats and a type. A count below 1, or NaN,
// means no list and leaves assignTo as it was.
bool CommandReader::ReadTransforms(std::uint64_t start, float depth, bool hasSizeAndScale, TransformCommand& assignTo) {
  const auto head = Floats(start, 2);
  const int count = ToInt(std::floor(head[0]));
  const int size = ToInt(std::floor(head[1]));
  if (count < 1) return false;
  // Each transform has at least its type. The check also keeps a negative size from the cast below
  // and bounds the resize by the floats that exist.
  if (size < count) throw FormatException("A list of transforms is too short.");

  auto floats = Floats(start + 2, static_cast<std::uint64_t>(size));
  assignTo.ZOverride = depth;
  assignTo.Signature = 0;
  assignTo.Transforms.resize(static_cast<std::size_t>(count));
  // Floats are taken from the end, so the first transform of the list is the one written last.
  for (TessalineTransform& each : assignTo.Transforms) {
    ReadTransform(floats, each);
    assignTo.Signature += each.Signature;
  }
  if (!floats.empty()) throw FormatException("A list of transforms is too long.");

  if (!hasSizeAndScale) return true;
  const auto tail = Floats(start + 2 + static_cast<std::uint64_t>(size), 5);
  assignTo.Width = tail[0];
  assignTo.Height = tail[1];
  assignTo.ScaleX = tail[2];
  assignTo.ScaleY = tail[3];
  assignTo.Alignment = RoundToEven(tail[4]);
  return true;
}

UpdateMaskCommand CommandReader::MakeUpdateMaskCommand() {
  UpdateMaskCommand command;
  command.RootId = Word();
  command.MaterialHash = Word();
  const auto floats = Floats(Word(), kHeaderSize + 3 * command.Vertices.size());
  command.ScaleX = floats[0];
  command.ScaleY = floats[5];
  command.ScaleZ = floats[10];

  constexpr float kMost = std::numeric_limits<float>::max();
  Vector3 least(kMost, kMost, kMost);
  for (std::size_t i = 0; i < command.Vertices.size(); ++i) {
    const Vector3 vertex = command.Vertices[i] = ToVector3(floats.subspan(kHeaderSize + 3 * i, 3));
    least = {std::min(least.X, vertex.X), std::min(least.Y, vertex.Y), std::min(least.Z, vertex.Z)};
  }
  // Moves the vertices so that their least corner is the origin; X, Y and Z take up the offset.
  for (Vector3& each : command.Vertices) each = each - least;
  command.SizeX = command.Vertices[2].X - command.Vertices[0].X;
  command.SizeY = command.Vertices[0].Y - command.Vertices[1].Y;
  command.X = floats[12] + least.X * command.ScaleX;
  // The far edge in y, negated, becomes the position: with floats[13] 100, least.Y 10, SizeY 20
  // and ScaleY 1, Y is -130.
  command.Y = -floats[13] - (least.Y + command.SizeY) * command.ScaleY;
  command.Z = floats[14] + least.Z;
  return command;
}

UpdateMaskExCommand CommandReader::MakeUpdateMaskExCommand() {
  UpdateMaskExCommand command;
  command.ElementId = Word();
  command.Hash = Word();
  // Skips the header, which is neither read nor counted. The 64-bit sum cannot wrap.
  const std::uint64_t verticesAt = Word() + std::uint64_t{kHeaderSize};
  command.Version = Word();
  command.NumVertices = Word();
  // Has to come before the reserve below, as it limits NumVertices to what the frame holds.
  const auto floats = Floats(verticesAt, std::uint64_t{command.NumVertices} * 3);
  command.FVertices.assign(floats.begin(), floats.end());
  command.Vertices.reserve(command.NumVertices);
  for (std::size_t i = 0; i < floats.size(); i += 3) command.Vertices.push_back(FlipY(ToVector3(floats.subspan(i, 3))));
  return command;
}

SoundCommand CommandReader::MakeSoundCommand() {
  SoundCommand command;
  command.InstanceId = Word();
  command.SoundHash = Word();
  command.AudioClipHash = Word();
  command.Operation = Word();
  // The volume is sent in percent, so 50 becomes 0.5.
  command.Volume = static_cast<float>(Word()) * 0.01f;
  command.LoopCount = Word() != 0 ? -1 : 0;
  return command;
}

// Even for an ignored command the words have to be taken exactly, or the next command would start
// in the wrong place. A Render has a mask and a full header; every other type has five floats, and
// an Update two more words before them.
SkeletonCommand CommandReader::MakeSkeletonCommand(float depth) {
  using Kind = SkeletonCommand::Kind;
  SkeletonCommand command;
  command.CommandType = static_cast<int>(Word());
  command.SkeletonMaterialHash = Word();
  const std::uint32_t start = Word();
  command.ElementId = Word();
  Word();  // reserved
  command.InsertAfter = Word();
  if (command.CommandType == static_cast<int>(Kind::Render)) {
    command.Mask = ReadMaskInfo();
    const auto floats = Floats(start, kHeaderSize + 3);
    command.Scale = {floats[0], floats[5]};
    command.Rotation = RotationOf(floats);
    command.Position = {floats[12], floats[13], depth};
    command.Width = floats[16];
    command.Height = floats[17];
    command.Opacity = floats[18];
    return command;
  }
  if (command.CommandType == static_cast<int>(Kind::Update)) {
    command.AnimationId = Word();
    command.SkinId = Word();
  }
  const auto floats = Floats(start, 5);
  command.ElapsedTime = floats[0];
  command.Position = {floats[1], floats[2], depth};
  command.Scale = {floats[3], floats[4]};
  return command;
}

}  // namespace qs::script_rendering
