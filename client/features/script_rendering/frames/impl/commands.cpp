/*
 * Describes commands as text and readies pooled ones for their next use. The ToString methods
 * build on the ToText helpers and on each other, so a list of transforms is the text of its steps.
 * The Reset methods work with CommandReader: they clear what a read may leave untouched and keep
 * the lists' memory unless it has grown too large.
 */
#include "client/features/script_rendering/frames/commands.h"

#include "base/enum_name.h"
#include "base/format.h"

namespace qs::script_rendering {
namespace {

std::string ToText(const Vector2& vector) { return Format("({0:F3}, {1:F3})", vector.X, vector.Y); }
std::string ToText(const Vector3& vector) { return Format("({0:F3}, {1:F3}, {2:F3})", vector.X, vector.Y, vector.Z); }
std::string ToText(const Quaternion& rotation) {
  return Format("({0:F3}, {1:F3}, {2:F3}, {3:F3})", rotation.X, rotation.Y, rotation.Z, rotation.W);
}

// A pooled command keeps its lists, but not those of a rare, very long command.
template <class T>
void ForgetIfLong(std::vector<T>& list) {
  constexpr std::size_t kLong = 4096;
  // Judges by capacity, the memory held, not by size: 4096 elements of four bytes still stay.
  // Swapping with an empty list frees the memory, which clear() need not do. A list within the
  // limit keeps its contents too.
  if (list.capacity() * sizeof(T) > kLong * sizeof(float)) std::vector<T>().swap(list);
}

}  // namespace

std::string MaskInfo::ToString() const {
  return Format("MaskMode: {0} MaskRootId: {1} MaskBank: {2} MaskBits: {3}", MaskMode, MaskRootId, MaskBank, MaskBits);
}

std::string_view TessalineTransform::Desc() const {
  switch (static_cast<Kind>(Type)) {
    case Kind::Translation:
      return "T";
    case Kind::Rotation:
      return "R";
    case Kind::Scale:
      return "S";
    case Kind::Pivot:
      return "P";
    case Kind::ScaleAndTranslation:
      return "TS";
    case Kind::RotationAndTranslation:
      return "TR";
    case Kind::Place:
      return "TP";
  }
  // For types outside Kind, which ReadTransform lets through.
  return "???";
}

std::string TessalineTransform::ToString() const {
  // Prints all four parts; those that the type does not use show their defaults.
  return Format("{0}, {1}, {2}, {3}, {4}", Desc(), ToText(Translation), ToText(Rotation), ToText(Scale), ToText(Pivot));
}

std::string TransformCommand::ToString() const {
  std::string text;
  for (const TessalineTransform& each : Transforms) text += " " + each.ToString();
  return text;
}

// Leaves Dirty and the placement alone. The mark stays until Reset.
void Sprite2dCommand::UpdateForDynamicTextures(std::uint32_t newHash, const Rectangle& newUVs) {
  Hash = newHash;
  UVs = newUVs;
  DynamicSwitched = true;
}

// Clears the members that MakeSprite2dCommand sets only in some cases; it overwrites the others
// each time. Old UVs, for example, would keep an inserted sprite from getting the whole texture.
void Sprite2dCommand::Reset() {
  HasTransforms = false;
  ForgetIfLong(TransformStorage.Transforms);
  ExVersion = ExStatus = ExPreviousId = 0;
  UVs = {};
  Frame = 0;
  DynamicSwitched = false;
}

// The lists may keep old contents, since MakeText2dCommand replaces them all, and HasTransforms
// hides the old transforms.
void Text2dCommand::Reset() {
  HasTransforms = false;
  ForgetIfLong(TransformStorage.Transforms);
  ForgetIfLong(CharacterTextureHashes);
  ForgetIfLong(CharacterPositions);
  ForgetIfLong(CharacterUVs);
  ExVersion = ExStatus = ExTrackerLast = 0;
}

std::string UpdateMaskCommand::ToString() const {
  return Format(
      "UpdateMaskCommand, Hash: {0} RootId: {1} X: {2} Y: {3} Z: {4} ScaleX: {5} ScaleY: {6} ScaleZ: {7} SizeX: {8} "
      "SizeY: {9}",
      MaterialHash, RootId, X, Y, Z, ScaleX, ScaleY, ScaleZ, SizeX, SizeY);
}

std::string UpdateMaskExCommand::ToString() const {
  return Format("UpdateMaskExCommand. ElementId: {0}, Hash: {1}, Version: {2}, NumVertices: {3}", ElementId, Hash,
                Version, NumVertices);
}

std::string SoundCommand::ToString() const {
  return Format(
      "SoundCommand, InstanceId: {0} SoundHash: {1} AudioClipHash: {2} Operation: {3} Volume: {4} LoopCount: {5}",
      InstanceId, SoundHash, AudioClipHash, EnumName(static_cast<SoundOp>(Operation)), Volume, LoopCount);
}

std::string SkeletonCommand::ToString() const {
  const std::string start = Format("SkeletonCommand, CommandType: {0} ElementId: {1} SkeletonMaterialHash: {2}",
                                   EnumName(static_cast<Kind>(CommandType)), ElementId, SkeletonMaterialHash);
  // The ids choose the form, not CommandType. MakeSkeletonCommand sets them only for an Update, so
  // a Render takes the form below, with its rotation, size and opacity.
  if (AnimationId != 0 && SkinId != 0) {
    return start + Format(
                       " AnimationId: {0} SkinId: {1} MaskInfo: {2} Position: {3} InsertAfter: {4} Scale: {5} "
                       "ElapsedTime: {6}",
                       AnimationId, SkinId, Mask.ToString(), ToText(Position), InsertAfter, ToText(Scale), ElapsedTime);
  }
  return start + Format(
                     " Rotation: {0} MaskInfo: {1} Position: {2} InsertAfter: {3} Scale: {4} Width: {5} Height: {6} "
                     "Opacity: {7}",
                     ToText(Rotation), Mask.ToString(), ToText(Position), InsertAfter, ToText(Scale), Width, Height,
                     Opacity);
}

}  // namespace qs::script_rendering
