#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math.h"

// The commands of a frame, as the parser gives them to the scene.

namespace qs::script_rendering {

// Selects the mask that clips an element.
struct MaskInfo {
  std::uint32_t MaskMode = 0;  // 0: the mask named by the next three members; otherwise the element is not clipped
  std::uint32_t MaskRootId = 0;
  std::uint32_t MaskBank = 0;
  std::uint32_t MaskBits = 0;
  int InternalHash = 0;  // of the mask's shape when it was last applied; not compared

  bool IsGenuineMask() const { return MaskMode == 0; }
  friend bool operator==(const MaskInfo& a, const MaskInfo& b) {
    return a.MaskMode == b.MaskMode && a.MaskRootId == b.MaskRootId && a.MaskBank == b.MaskBank &&
           a.MaskBits == b.MaskBits;
  }
  std::string ToString() const;
};

// One step of an element's placement.
struct TessalineTransform {
  enum class Kind { Translation, Rotation, Scale, Pivot, ScaleAndTranslation, RotationAndTranslation, Place };

  int Type = 0;  // a Kind; other values do nothing
  Vector3 Translation;
  Quaternion Rotation;
  Vector3 Scale;
  Vector3 Pivot;
  float Signature = 0;

  std::string_view Desc() const;
  std::string ToString() const;
};

// A list of placements, each inside the one before.
struct TransformCommand {
  // Of texts only.
  float Width = 0;
  float Height = 0;
  float ScaleX = 0;
  float ScaleY = 0;
  int Alignment = 0;  // 0 left, 1 centred, 2 right

  float ZOverride = 0;
  std::vector<TessalineTransform> Transforms;  // never empty
  float Signature = 0;                         // a change of it means a change of the list

  std::string ToString() const;
};

// Commands are pooled, so a frame reuses their lists. They are valid only while their frame is applied.
struct Sprite2dCommand {
  enum class QvxStatus : std::uint32_t { Clean = 1, Changed, Inserted, Rendered };

  std::uint32_t Hash = 0;  // of a texture, an image sequence or a video
  std::uint32_t ElementId = 0;
  bool Dirty = false;    // the command has a UV rectangle
  bool Animate = false;  // shows a frame of an image sequence or a video
  float X = 0;           // the top left corner; y grows downwards
  float Y = 0;
  float Z = 0;
  Vector3 Scale;
  float Width = 0;
  float Height = 0;
  float Opacity = 0;
  std::uint32_t Frame = 0;
  Rectangle UVs;
  Quaternion Rotation;
  MaskInfo SpriteMaskInfo;
  // Kept between frames for its memory; HasTransforms tells whether it counts.
  TransformCommand TransformStorage;
  bool HasTransforms = false;
  const TransformCommand* Transforms() const { return HasTransforms ? &TransformStorage : nullptr; }
  bool DynamicSwitched = false;  // a skin has replaced the texture
  std::uint32_t ExVersion = 0;
  std::uint32_t ExStatus = 0;      // a QvxStatus
  std::uint32_t ExPreviousId = 0;  // the element that it is drawn after; 0 is the back

  void UpdateForDynamicTextures(std::uint32_t newHash, const Rectangle& newUVs);
  // Prepares the command for its next use.
  void Reset();
};

struct Text2dCommand {
  std::uint32_t CharCount = 0;
  std::uint32_t ElementId = 0;
  bool Dirty = false;                                 // everything has to be rebuilt
  std::uint32_t TextColor = 0;                        // from the highest byte: red, green, blue, alpha
  std::vector<std::uint32_t> CharacterTextureHashes;  // 0 is an invisible character
  Vector3 Position;
  Vector3 Scale;
  std::vector<Vector2> CharacterPositions;  // six a character
  std::vector<Vector2> CharacterUVs;        // likewise
  int MaterialCount = 0;                    // distinct textures
  Quaternion Rotation;
  MaskInfo TextMaskInfo;
  TransformCommand TransformStorage;
  bool HasTransforms = false;
  const TransformCommand* Transforms() const { return HasTransforms ? &TransformStorage : nullptr; }
  std::uint32_t ExVersion = 0;
  std::uint32_t ExStatus = 0;
  std::uint32_t ExTrackerLast = 0;  // the element that it is drawn after

  bool IsMultiTexture() const { return MaterialCount > 1; }
  void Reset();
};

// Moves or reshapes a rectangular mask.
struct UpdateMaskCommand {
  std::uint32_t MaterialHash = 0;
  std::uint32_t RootId = 0;
  float X = 0;
  float Y = 0;
  float Z = 0;
  float ScaleX = 0;
  float ScaleY = 0;
  float ScaleZ = 0;
  float SizeX = 0;
  float SizeY = 0;
  std::array<Vector3, 6> Vertices;

  std::string ToString() const;
};

// Changes the shape of a stencil mask.
struct UpdateMaskExCommand {
  std::uint32_t ElementId = 0;
  std::uint32_t Hash = 0;
  std::uint32_t Version = 0;
  std::uint32_t NumVertices = 0;
  std::vector<Vector3> Vertices;  // with y growing upwards
  std::vector<float> FVertices;   // as sent

  std::string ToString() const;
};

enum class SoundOp : std::uint32_t { Play, Stop, Volume, Pause, Resume };

struct SoundCommand {
  std::uint32_t SoundHash = 0;
  std::uint32_t InstanceId = 0;  // identifies this playback
  std::uint32_t AudioClipHash = 0;
  std::uint32_t Operation = 0;  // a SoundOp; other values are ignored
  float Volume = 0;
  int LoopCount = 0;  // anything but 0 loops

  std::string ToString() const;
};

// Accepted and ignored: the layer has no skeletal animation.
struct SkeletonCommand {
  enum class Kind { Update, Render, Open };

  std::uint32_t ElementId = 0;
  std::uint32_t SkeletonMaterialHash = 0;
  std::uint32_t AnimationId = 0;
  std::uint32_t SkinId = 0;
  bool Loop = false;
  Vector3 Position;
  int CommandType = 0;  // a Kind
  std::uint32_t InsertAfter = 0;
  MaskInfo Mask;
  Quaternion Rotation;
  Vector2 Scale;
  float ElapsedTime = 0;
  float Width = 0;
  float Height = 0;
  float Opacity = 0;

  std::string ToString() const;
};

// A "load" message of the page, which announces a material.
struct LoadMessage {
  std::vector<std::uint32_t> Uint32Payload;
  std::vector<float> FloatPayload;
};

}  // namespace qs::script_rendering
