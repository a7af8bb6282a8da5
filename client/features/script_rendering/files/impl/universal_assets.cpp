/*
 * Derives the server address and the cache path of a scene's asset from one relative path, so both
 * sides keep the same folder layout. Only the address escapes the file name.
 */
#include "client/features/script_rendering/files/universal_assets.h"

#include "base/format.h"
#include "engine/files/path.h"
#include "engine/net/url.h"

namespace qs::script_rendering {

std::string BaseAsset::PathIncludingScene() const {
  // Variation 2, scene "intro" and path "img/a.png" give "2/intro/img/a.png".
  return std::to_string(Scene.QualityVariation) + "/" + Scene.SceneName + "/" + Path;
}

std::string BaseAsset::SanitizedPathIncludingScene() const {
  const std::string path = PathIncludingScene();
  // The folder part stays unescaped, which keeps its slashes as separators.
  return FolderOf(path) + "/" + EscapeUrl(FileNameOf(path));
}

std::string BaseAsset::RemotePath() const { return Scene.RemoteBase + "/" + SanitizedPathIncludingScene(); }

// Throws for a path that leads out of LocalBase; ReadAssets relies on it.
std::string BaseAsset::LocalPath() const { return PathBelow(Scene.LocalBase, PathIncludingScene()); }

std::string BaseAsset::LocalPathExcludingFilename() const { return FolderOf(LocalPath()); }

std::string BaseAsset::Filename() const { return FileNameOf(LocalPath()); }

std::string VideoAsset::ToString() const {
  return Format("Hash: {0} Path: {1} ScaledFramerate: {2}", Hash, Path, ScaledFramerate) +
         Format(" Width: {0} Height: {1} ScaledWidth: {2} ScaledHeight: {3}", Width, Height, ScaledWidth,
                ScaledHeight) +
         Format(" SourceWidth: {0} SourceHeight: {1}", SourceWidth, SourceHeight);
}

}  // namespace qs::script_rendering
