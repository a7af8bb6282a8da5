/*
 * Each exported function reads or writes the static containers below, which tests inspect
 * directly. A video goes in as the bytes from Encode, is copied back into Videos, and its
 * parameters are handed out by hash; sprites are then attached to it, asked for frames and
 * unregistered. The containers are shared by the whole process and outlive a single test.
 */
#pragma once

#include <array>
#include <cstdint>
#include <cstring>
#include <map>
#include <string>
#include <vector>

#include "client/features/script_rendering/media/native_entry_points.h"
#include "engine/testing/device/fake_native.h"

namespace qs::script_rendering {

// Stands in for the native library that decodes the videos of script games, and records what the client tells it. An
// encoded video is only its parameters.
struct FakeVideoDecoder {
  struct Sprite {
    std::uint32_t Video = 0;
    std::array<void*, 4> Planes{};  // luminance, two of colour, and opacity
    // Stays -1 until a frame is requested.
    int Frame = -1;
  };
  static inline std::map<std::uint32_t, FFMPEGDecoderParams> Videos;
  static inline std::map<std::uint32_t, Sprite> Sprites;
  static inline std::vector<int> RenderEvents;

  static void Install(FakeNativeLibraries& libraries) {
    // The plus sign turns a lambda into a plain function pointer, so the lambdas below cannot
    // capture anything and have to work on static members.
    const auto add = [&](const char* name, auto function) { libraries.Export("VideoDecoder", name, +function); };
    add("VD_initFFMPEG", []() -> void* { return nullptr; });
    add("VD_InformSeparateRenderThread", [](std::int32_t) {});
    add("VD_LoadVideoTexture", [](const void* data, std::int32_t size, std::uint32_t hash) {
      // Data of any other size is ignored and leaves no new entry, so a later query for its hash
      // can return null. The bytes are copied because they need not be aligned for the struct.
      if (size == sizeof(FFMPEGDecoderParams)) std::memcpy(&Videos[hash], data, sizeof(FFMPEGDecoderParams));
    });
    add("VD_UnloadVideoTexture", [](std::uint32_t hash) { Videos.erase(hash); });
    add("VD_RetrieveDecoderParamsForHash", [](std::uint32_t hash) -> const FFMPEGDecoderParams* {
      const auto found = Videos.find(hash);
      // Points into the map, whose elements do not move when others are added, so it stays valid
      // until this video is unloaded.
      return found == Videos.end() ? nullptr : &found->second;
    });
    // Replaces the whole record, so attaching a sprite again also sets its frame back to -1.
    add("VD_AttachTexturesToSpriteObjectId",
        [](std::uint32_t sprite, std::uint32_t video, void* luminance, void* cb, void* cr, void* alpha, std::int32_t,
           std::int32_t) { Sprites[sprite] = {video, {luminance, cb, cr, alpha}}; });
    add("VD_UnregisterSpriteId", [](std::uint32_t sprite) { Sprites.erase(sprite); });
    add("VD_RequestFrame", [](std::int32_t sprite, std::int32_t frame, std::uint32_t) {
      Sprites[static_cast<std::uint32_t>(sprite)].Frame = frame;
    });
    add("VD_GetOnRenderEventFunction",
        []() -> void* { return reinterpret_cast<void*>(+[](int event) { RenderEvents.push_back(event); }); });
    // Videos are kept; only unloading removes them.
    add("VD_Reset", [] {
      Sprites.clear();
      RenderEvents.clear();
    });
  }

  // The inverse of the copy in VD_LoadVideoTexture, so the parameters must stay a struct that can
  // be copied byte by byte.
  static std::vector<std::uint8_t> Encode(const FFMPEGDecoderParams& video) {
    const auto* bytes = reinterpret_cast<const std::uint8_t*>(&video);
    return {bytes, bytes + sizeof(video)};
  }
};

}  // namespace qs::script_rendering
