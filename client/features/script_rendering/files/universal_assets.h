#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/math.h"

// The files of a game's universal packaging, as its manifest lists them.

namespace qs::script_rendering {

// Where the files of a scene are.
struct SceneMeta {
  std::string RemoteBase;
  std::string LocalBase;
  std::string SceneName;
  int QualityVariation = 0;
};

struct BaseAsset {
  std::string Path;  // inside the scene
  SceneMeta Scene;
  std::uint32_t Hash = 0;

  std::string PathIncludingScene() const;
  std::string SanitizedPathIncludingScene() const;  // for a URL
  std::string RemotePath() const;
  // Throws IoException if the manifest names a path outside the local folder. So do the next two.
  std::string LocalPath() const;
  std::string LocalPathExcludingFilename() const;
  std::string Filename() const;
};

struct TextureAsset : BaseAsset {
  std::uint32_t FileOffset = 0;
  std::uint32_t Width = 0;
  std::uint32_t Height = 0;
  bool HasAlpha = false;

  // Raw pixels inside a font file. All other textures are palette images.
  bool IsFontTexture() const { return FileOffset != 0; }
};

struct AudioAsset : BaseAsset {};

struct ImageSequenceAsset : BaseAsset {
  struct Frame {
    std::uint32_t TextureHash = 0;
    Rectangle Rect;
  };
  std::vector<Frame> SequenceRects;
};

struct VideoAsset : BaseAsset {
  std::uint32_t Width = 0;
  std::uint32_t Height = 0;
  std::uint32_t ScaledWidth = 0;
  std::uint32_t ScaledHeight = 0;
  std::uint32_t SourceWidth = 0;
  std::uint32_t SourceHeight = 0;
  std::uint32_t ScaledFramerate = 0;

  std::string ToString() const;
};

struct SceneConfig {
  std::vector<TextureAsset> Textures;
  std::vector<VideoAsset> Videos;
  std::vector<AudioAsset> Audios;
  std::vector<ImageSequenceAsset> ImageSequences;
  std::string SceneName;
  std::string LocalBase;
};

}  // namespace qs::script_rendering
