/*
 * Shows videos on sprites, with a native library as the decoder. Encoded videos go to the library
 * under a hash; a sprite that shows one gets a pack of plane textures and a material, which
 * sprites at the same frame can share. SetFrame queues requests, PrepareFrameRender sorts them
 * into records and passes them on, and the camera events run the library's function on the render
 * thread. A pack that lost its last sprite waits a few frames for reuse before NotifyEndFrame
 * destroys it. State holds what these steps share, and the native calls go through State::Call.
 */
#include "client/features/script_rendering/media/video_manager.h"

#include <algorithm>
#include <limits>
#include <unordered_map>
#include <utility>

#include "base/log/log.h"
#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "client/features/script_rendering/media/native_entry_points.h"
#include "client/features/script_rendering/objects/sprite_2d.h"
#include "engine/assets/assets.h"
#include "engine/engine.h"
#include "engine/graphics/camera.h"
#include "engine/graphics/cameras.h"
#include "engine/graphics/graphics_device.h"
#include "engine/graphics/material.h"
#include "engine/native/render_thread.h"

namespace qs::script_rendering {
namespace {

constexpr int kTtlDisposal = 2;

// The numbers go to the library's render function, so the order here isn't free to change.
enum RenderEvent { kSyncRender, kStartThreadedRender, kFinishThreadedRender };

bool CanHold(const FFMPEGDecoderParams& video) {
  // The chroma planes have half the side, so a side of 1 would give them 0.
  const auto isSide = [](int length) { return length >= 2 && length <= Texture::kMaxSide; };
  return isSide(video.Width) && isSide(video.Height);
}

// The native library fills it; only the device needs the pixels.
std::shared_ptr<Texture> MakePlane(int width, int height) {
  const bool isEs3 = Engine::Current().Get<GraphicsDevice>().Api == GraphicsApi::OpenGlEs3;
  auto plane = Make<Texture>(width, height, isEs3 ? TextureFormat::R8 : TextureFormat::Alpha8);
  plane->Upload(std::vector<std::uint8_t>(Texture::ByteCount(width, height, plane->Format())));
  plane->DropPixels();
  return plane;
}

void* HandleOf(const std::shared_ptr<Texture>& texture) {
  // An opaque video has no alpha plane, and the library gets null for it.
  return texture ? reinterpret_cast<void*>(texture->NativeHandle()) : nullptr;
}

void DestroyPlanes(const TexturePack& textures) {
  for (const auto& each : {textures.Alpha, textures.Cb, textures.Cr, textures.Lum}) {
    if (each) each->Destroy();
  }
}

}  // namespace

struct VideoManager::State {
  using Pack = std::shared_ptr<MaterialAndTexturePack>;

  // The sprites that show the same frame of a video. There is always at least one.
  struct VideoPlaybackRecord {
    bool Has(std::uint32_t spriteId) const { return std::ranges::find(SpriteIds, spriteId) != SpriteIds.end(); }

    State::Pack Pack;
    std::vector<std::uint32_t> SpriteIds;
    int CurrentFrame;
    std::uint32_t MaterialHash;
    int StencilRef;
  };
  struct CurrentFrameRequest {
    std::uint32_t SpriteId;
    int Frame;
    std::uint32_t MaterialHash;
    // Holds on to the sprite until the request is handled or withdrawn.
    std::shared_ptr<Sprite2d> Sprite;
    int StencilRef;
  };
  // A sprite that soon shows the same video again can have it back.
  struct ToBeGarbageCollectedTexturePack {
    State::Pack Pack;
    std::uint32_t MaterialHash;
    int Ttl = kTtlDisposal;
  };

  // The type_identity keeps the arguments out of the deduction, so that they convert to the types
  // of the native function. After the first NativeLibraryException HasDecoder stays false, and
  // later calls return an empty result, such as null, without trying.
  template <class Result, class... Args>
  Result Call(NativeFunction<Result(Args...)> NativeEntryPoints::* function, std::type_identity_t<Args>... arguments) {
    if (HasDecoder) {
      try {
        return (NativeEntryPoints::Get().*function)(arguments...);
      } catch (const NativeLibraryException& failure) {
        HasDecoder = false;
        Log::Warn(nullptr, "Videos cannot be shown: {0}", failure);
      }
    }
    return Result();
  }

  FFMPEGDecoderParams GetDecoderParams(std::uint32_t materialHash);
  Pack TakeBack(std::uint32_t materialHash, int stencilRef);
  void RegisterVideoRecord(std::uint32_t spriteId, std::uint32_t materialHash, const TexturePack& textures);
  auto FindRecord(std::uint32_t spriteId) {
    return std::ranges::find_if(ActiveVideos, [&](const auto& each) { return each.Has(spriteId); });
  }
  // Returns false if the sprite needs a record of its own.
  bool MoveRecord(const CurrentFrameRequest& request);

  bool HasDecoder = true;
  std::unordered_map<std::uint32_t, FFMPEGDecoderParams> DecoderParams;
  std::vector<VideoPlaybackRecord> ActiveVideos;
  std::vector<CurrentFrameRequest> CurrentFrameRequests;
  std::vector<std::pair<std::uint32_t, int>> RequestedFrames;  // the same by sprite, sorted
  std::vector<ToBeGarbageCollectedTexturePack> ToBeGarbageCollected;
};

FFMPEGDecoderParams VideoManager::State::GetDecoderParams(std::uint32_t materialHash) {
  const auto found = DecoderParams.find(materialHash);
  if (found != DecoderParams.end()) return found->second;
  const auto* params = Call(&NativeEntryPoints::VD_RetrieveDecoderParamsForHash, materialHash);
  // A null answer isn't stored, so the next call asks the library again.
  return params ? DecoderParams[materialHash] = *params : FFMPEGDecoderParams();
}

VideoManager::State::Pack VideoManager::State::TakeBack(std::uint32_t materialHash, int stencilRef) {
  // The stencil value is part of the pack's material, so it has to match as well as the video.
  const auto found = std::ranges::find_if(ToBeGarbageCollected, [&](const auto& each) {
    return each.MaterialHash == materialHash && each.Pack->StencilRef == stencilRef;
  });
  if (found == ToBeGarbageCollected.end()) return nullptr;
  Pack pack = std::move(found->Pack);
  // Taken off the list, or NotifyEndFrame would destroy planes that are in use again.
  ToBeGarbageCollected.erase(found);
  return pack;
}

// Attaches a sprite by itself, even if it shares its planes with others. The library gets bare
// handles, which don't keep the textures alive.
void VideoManager::State::RegisterVideoRecord(std::uint32_t spriteId, std::uint32_t materialHash,
                                              const TexturePack& textures) {
  Call(&NativeEntryPoints::VD_AttachTexturesToSpriteObjectId, spriteId, materialHash, HandleOf(textures.Lum),
       HandleOf(textures.Cb), HandleOf(textures.Cr), HandleOf(textures.Alpha), textures.TextureWidth,
       textures.TextureHeight);
}

// Say sprites 4 and 5 share a record at frame 10. If both ask for 11, the first request moves the
// record and the second finds it there. If just 4 does, it is taken off and gets a record of its
// own, while 5 stays at 10. A sprite that is alone takes its record along.
bool VideoManager::State::MoveRecord(const CurrentFrameRequest& request) {
  const auto record = std::ranges::find_if(ActiveVideos, [&](const auto& each) {
    return each.MaterialHash == request.MaterialHash && each.Has(request.SpriteId);
  });
  if (record == ActiveVideos.end()) return false;
  const auto comesAlong = [&](std::uint32_t spriteId) {
    return std::ranges::binary_search(RequestedFrames, std::pair(spriteId, request.Frame));
  };
  if (record->CurrentFrame != request.Frame && !std::ranges::all_of(record->SpriteIds, comesAlong)) {
    std::erase(record->SpriteIds, request.SpriteId);
    return false;
  }
  record->CurrentFrame = request.Frame;
  return true;
}

VideoManager::VideoManager() : _state(std::make_unique<State>()) {}
VideoManager::~VideoManager() = default;

void VideoManager::OnCreated() {
  _state->Call(&NativeEntryPoints::VD_InformSeparateRenderThread, Platform::Get<IRenderThread>().IsSeparate());
}

void VideoManager::OnEnabled() {
  auto& cameras = Engine::Current().Get<Cameras>();
  cameras.Rendering += {this, &VideoManager::BeforeCamera};
  cameras.Rendered += {this, &VideoManager::AfterCamera};
}

void VideoManager::OnDisabled() {
  auto& cameras = Engine::Current().Get<Cameras>();
  cameras.Rendering -= {this, &VideoManager::BeforeCamera};
  cameras.Rendered -= {this, &VideoManager::AfterCamera};
}

void VideoManager::OnStart() {
  Register();
  // Static, so the library is initialized once per process, however many managers are started.
  static bool isInitialized = false;
  if (!std::exchange(isInitialized, true)) _state->Call(&NativeEntryPoints::VD_InitFFMPEG);
}

void VideoManager::OnDestroyed() {
  CleanUp();
  Unregister();
}

void VideoManager::BeforeCamera(Camera& camera) {
  // With ThreadedRender there are two events, one before the camera and one after it; without it,
  // just the one before.
  RunRenderEvent(camera, ThreadedRender ? kStartThreadedRender : kSyncRender);
}

void VideoManager::AfterCamera(Camera& camera) {
  if (ThreadedRender) RunRenderEvent(camera, kFinishThreadedRender);
}

void VideoManager::RunRenderEvent(const Camera& camera, int event) {
  const GameObject& object = camera.Owner();
  // Lets through a camera on the manager's own object or one with the tag; the events of other
  // cameras are ignored.
  if (&object != &Owner() && object.Tag() != TessalineNativeFactory::kCameraName) return;
  void* const function = _state->Call(&NativeEntryPoints::VD_GetOnRenderEventFunction);
  if (function) Platform::Get<IRenderThread>().Run(reinterpret_cast<IRenderThread::Function>(function), event);
}

void VideoManager::UploadVideoTextureMaterial(const std::vector<std::uint8_t>& encoded, std::uint32_t hash) {
  // The library takes the size as a signed 32-bit number.
  if (encoded.size() > std::numeric_limits<std::int32_t>::max()) return;
  _state->DecoderParams.erase(hash);  // of an older video with this hash
  _state->Call(&NativeEntryPoints::VD_LoadVideoTexture, encoded.data(), static_cast<std::int32_t>(encoded.size()),
               hash);
}

void VideoManager::UnloadVideoTextureMaterial(std::uint32_t hash) {
  // Just the library is told. Records and planes of sprites that still show the video aren't
  // touched here.
  _state->Call(&NativeEntryPoints::VD_UnloadVideoTexture, hash);
}

// A stencil value of 0 stands for none. With 3 and an alpha plane, the copy comes from
// YuvaStencilMaterialTemplate and gets a _StencilRef of 3. The templates have to be set at this
// point, and CleanUp makes them null.
std::shared_ptr<Material> VideoManager::CreateBaseMaterial(const TexturePack& textures, int stencilRef) const {
  const auto& withAlpha = stencilRef ? YuvaStencilMaterialTemplate : YuvaMaterialTemplate;
  const auto& opaque = stencilRef ? YuvStencilMaterialTemplate : YuvMaterialTemplate;
  auto material = (textures.Alpha ? withAlpha : opaque)->Copy();
  if (stencilRef) material->Set("_StencilRef", stencilRef);
  material->Set("_LumTex", textures.Lum);
  material->Set("_CbTex", textures.Cb);
  material->Set("_CrTex", textures.Cr);
  if (textures.Alpha) material->Set(Material::kAlphaTexture, textures.Alpha);
  return material;
}

// Returns null for a video whose size can't be held, and then registers nothing.
std::shared_ptr<MaterialAndTexturePack> VideoManager::StartRecord(std::uint32_t spriteId, std::uint32_t materialHash,
                                                                  int frame, int stencilRef) {
  auto pack = _state->TakeBack(materialHash, stencilRef);
  if (!pack) {
    const FFMPEGDecoderParams video = _state->GetDecoderParams(materialHash);
    if (!CanHold(video)) return nullptr;
    // A video of 1280 by 720 gets chroma planes of 640 by 360; an odd side is rounded down, 721 to
    // 360.
    const int width = video.Width, height = video.Height;
    const TexturePack textures{.Lum = MakePlane(width, height),
                               .Cb = MakePlane(width / 2, height / 2),
                               .Cr = MakePlane(width / 2, height / 2),
                               .Alpha = video.BytesPerPixel == 4 ? MakePlane(width, height) : nullptr,
                               .TextureWidth = width,
                               .TextureHeight = height};
    pack = std::make_shared<MaterialAndTexturePack>(textures, CreateBaseMaterial(textures, stencilRef), stencilRef);
  }
  _state->RegisterVideoRecord(spriteId, materialHash, pack->TexturePack);
  _state->ActiveVideos.push_back({pack, {spriteId}, frame, materialHash, stencilRef});
  return pack;
}

std::shared_ptr<MaterialAndTexturePack> VideoManager::CreateMaterialAndTexturePackForMaterialHash(
    std::uint32_t materialHash, std::uint32_t spriteId, int frame, int stencilRef) {
  const auto shared = std::ranges::find_if(_state->ActiveVideos, [&](const auto& each) {
    // The planes hold one picture, so sprites share them at the same frame only; the stencil value
    // is in the shared material.
    return each.MaterialHash == materialHash && each.CurrentFrame == frame && each.StencilRef == stencilRef;
  });
  if (shared == _state->ActiveVideos.end()) return StartRecord(spriteId, materialHash, frame, stencilRef);
  shared->SpriteIds.push_back(spriteId);
  _state->RegisterVideoRecord(spriteId, materialHash, shared->Pack->TexturePack);
  return shared->Pack;
}

// Nothing changes until PrepareFrameRender. The sprite must not be null, as a new pack may be
// bound to it.
void VideoManager::SetFrame(std::uint32_t spriteId, int frame, std::uint32_t materialHash,
                            const std::shared_ptr<Sprite2d>& sprite, int stencilRef) {
  _state->CurrentFrameRequests.push_back({spriteId, frame, materialHash, sprite, stencilRef});
}

void VideoManager::UnregisterVideoRecord(std::uint32_t spriteId) {
  _state->Call(&NativeEntryPoints::VD_UnregisterSpriteId, spriteId);
  // Otherwise PrepareFrameRender could start a new record for the sprite.
  std::erase_if(_state->CurrentFrameRequests, [&](const auto& each) { return each.SpriteId == spriteId; });
  const auto record = _state->FindRecord(spriteId);
  if (record == _state->ActiveVideos.end()) return;
  std::erase(record->SpriteIds, spriteId);
  if (!record->SpriteIds.empty()) return;
  // The planes outlive the record for a while, so that TakeBack can give them to a sprite that
  // starts the same video soon.
  _state->ToBeGarbageCollected.push_back({std::move(record->Pack), record->MaterialHash});
  _state->ActiveVideos.erase(record);
}

std::shared_ptr<Material> VideoManager::MoveToStencil(std::uint32_t spriteId, int stencilRef) {
  const auto record = _state->FindRecord(spriteId);
  if (record == _state->ActiveVideos.end()) {
    Log::Error(this, "Could not find activeRecord for material switch");
    return nullptr;
  }
  const MaterialAndTexturePack& pack = *record->Pack;
  // For another stencil value a new material is made over the same planes. The record keeps its
  // pack unchanged.
  return pack.StencilRef == stencilRef ? pack.Material : CreateBaseMaterial(pack.TexturePack, stencilRef);
}

void VideoManager::PrepareFrameRender() {
  auto& requestedFrames = _state->RequestedFrames;
  requestedFrames.clear();
  // The whole list has to be there before the first MoveRecord, which checks whether the other
  // sprites of a record move too. It is sorted for the binary search there.
  for (const auto& each : _state->CurrentFrameRequests) requestedFrames.emplace_back(each.SpriteId, each.Frame);
  std::ranges::sort(requestedFrames);

  for (const auto& each : _state->CurrentFrameRequests) {
    if (!_state->MoveRecord(each)) {
      const auto pack = StartRecord(each.SpriteId, each.MaterialHash, each.Frame, each.StencilRef);
      // Without a pack the sprite keeps what it has.
      if (pack) each.Sprite->BindNewTexturePack(*pack);
    }
    _state->Call(&NativeEntryPoints::VD_RequestFrame, static_cast<std::int32_t>(each.SpriteId), each.Frame,
                 each.MaterialHash);
  }
  _state->CurrentFrameRequests.clear();
}

void VideoManager::NotifyEndFrame() {
  std::erase_if(_state->ToBeGarbageCollected, [](auto& each) {
    // From 2 the count goes to 1, 0 and -1, so a pack is destroyed at the third end of a frame
    // unless it is taken back before.
    const bool isOld = --each.Ttl < 0;
    if (isOld) DestroyPlanes(each.Pack->TexturePack);
    return isOld;
  });
}

void VideoManager::CleanUp() {
  _state->Call(&NativeEntryPoints::VD_Reset);
  for (const auto& each : _state->ToBeGarbageCollected) DestroyPlanes(each.Pack->TexturePack);
  _state->ToBeGarbageCollected.clear();
  for (auto* each :
       {&YuvaMaterialTemplate, &YuvMaterialTemplate, &YuvaStencilMaterialTemplate, &YuvStencilMaterialTemplate}) {
    // Set to null, so that a second CleanUp, such as the one in OnDestroyed, doesn't unload a
    // template twice.
    if (const auto material = std::exchange(*each, nullptr)) Assets::Current().Unload(*material);
  }
  _state->ActiveVideos.clear();
  _state->CurrentFrameRequests.clear();
}

}  // namespace qs::script_rendering
