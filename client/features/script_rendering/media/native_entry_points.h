#pragma once

#include <cstdint>

#include "engine/native/native_library.h"

namespace qs::script_rendering {

// What the video decoder tells about a video. The layout is the library's.
struct FFMPEGDecoderParams {
  std::int32_t Width = 0;
  std::int32_t Height = 0;
  std::int32_t Frames = 0;
  std::int32_t BytesPerPixel = 0;  // 4 means that there is an alpha plane
};
static_assert(sizeof(FFMPEGDecoderParams) == 16);

// The functions of the native library that decodes the videos and sounds of script games.
struct NativeEntryPoints {
  using AudioDecoder = void*;

  static NativeEntryPoints& Get();

  NativeFunction<void*()> VD_InitFFMPEG{kLibrary, "VD_initFFMPEG"};
  // Copies the data.
  NativeFunction<void(const void*, std::int32_t, std::uint32_t)> VD_LoadVideoTexture{kLibrary, "VD_LoadVideoTexture"};
  NativeFunction<void(std::uint32_t)> VD_UnloadVideoTexture{kLibrary, "VD_UnloadVideoTexture"};
  NativeFunction<const FFMPEGDecoderParams*(std::uint32_t)> VD_RetrieveDecoderParamsForHash{
      kLibrary, "VD_RetrieveDecoderParamsForHash"};
  // The sprite, the video, the native handles of the four planes (0 for a missing one), and the size.
  NativeFunction<void(std::uint32_t, std::uint32_t, void*, void*, void*, void*, std::int32_t, std::int32_t)>
      VD_AttachTexturesToSpriteObjectId{kLibrary, "VD_AttachTexturesToSpriteObjectId"};
  NativeFunction<void(std::uint32_t)> VD_UnregisterSpriteId{kLibrary, "VD_UnregisterSpriteId"};
  NativeFunction<void(std::int32_t, std::int32_t, std::uint32_t)> VD_RequestFrame{kLibrary, "VD_RequestFrame"};
  NativeFunction<void*()> VD_GetOnRenderEventFunction{kLibrary, "VD_GetOnRenderEventFunction"};
  NativeFunction<void(std::int32_t)> VD_InformSeparateRenderThread{kLibrary, "VD_InformSeparateRenderThread"};
  NativeFunction<void()> VD_Reset{kLibrary, "VD_Reset"};

  // Null if the data cannot be decoded. The data must stay valid until the decoder is closed.
  NativeFunction<AudioDecoder(const void*, std::int32_t)> Audio_OpenDecoder{kLibrary, "audio_openDecoder"};
  NativeFunction<void(AudioDecoder)> Audio_CloseDecoder{kLibrary, "audio_closeDecoder"};
  NativeFunction<std::int32_t(AudioDecoder)> Audio_SampleRate{kLibrary, "audio_sampleRate"};
  NativeFunction<std::int32_t(AudioDecoder)> Audio_Channels{kLibrary, "audio_channels"};
  // The length, with one value for all channels together.
  NativeFunction<std::int32_t(AudioDecoder)> Audio_Cells{kLibrary, "audio_cells"};
  NativeFunction<std::int32_t(AudioDecoder)> Audio_BitDepth{kLibrary, "audio_bitDepth"};
  // Returns the number of samples of the next frame, with interleaved channels; 0 at the end.
  NativeFunction<std::int32_t(AudioDecoder)> Audio_DecodeNextFrame{kLibrary, "audio_decodeNextFrame"};
  NativeFunction<const float*(AudioDecoder, std::int32_t)> Audio_GetDecodedSamples{kLibrary, "audio_getDecodedSamples"};
  NativeFunction<void(AudioDecoder)> Audio_SeekStart{kLibrary, "audio_seekStart"};

 private:
  static constexpr const char* kLibrary = "VideoDecoder";
};

}  // namespace qs::script_rendering
