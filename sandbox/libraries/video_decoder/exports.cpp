// Decodes the videos and sounds of the sandbox's script games.
#include <cstdint>

#include "sandbox/libraries/video_decoder/video_screen.h"
#include "sandbox/libraries/video_decoder/wave_decoder.h"

using video_decoder::VideoScreen;
using video_decoder::WaveDecoder;

namespace {

// The event arrives as a plain int, so the order here is part of the interface: 0, 1 and 2.
enum RenderEvent { kDraw, kStartDrawing, kFinishDrawing };

// Nothing takes long enough to be done while the application draws.
void HandleRenderEvent(int event) {
  // Drawing on two of the events costs little, because Draw skips the sprites that already show
  // their requested frame.
  if (event != kFinishDrawing) VideoScreen::Instance().Draw();
}

// The size must not be negative, as the cast would turn it into a huge one. Nothing is copied
// here.
std::span<const std::uint8_t> BytesOf(const void* data, std::int32_t size) {
  return {static_cast<const std::uint8_t*>(data), static_cast<std::size_t>(size)};
}

}  // namespace

// C linkage keeps the names unmangled, so the application can find them by name; the attribute
// exports them even if the build hides symbols by default.
#define EXPORTED extern "C" __attribute__((visibility("default")))

EXPORTED void* VD_initFFMPEG() { return nullptr; }
EXPORTED void VD_InformSeparateRenderThread(std::int32_t) {}

// The frames are copied, so the caller may free the data afterwards. The hash is the key for all
// later calls about this video.
EXPORTED void VD_LoadVideoTexture(const void* data, std::int32_t size, std::uint32_t hash) {
  VideoScreen::Instance().Load(hash, BytesOf(data, size));
}
EXPORTED void VD_UnloadVideoTexture(std::uint32_t hash) { VideoScreen::Instance().Unload(hash); }
EXPORTED const void* VD_RetrieveDecoderParamsForHash(std::uint32_t hash) {
  return VideoScreen::Instance().GetParameters(hash);
}

// The handles must stand in the order of Video::Planes, since Draw pairs the two by index.
EXPORTED void VD_AttachTexturesToSpriteObjectId(std::uint32_t sprite, std::uint32_t hash, void* luminance, void* cb,
                                                void* cr, void* alpha, std::int32_t, std::int32_t) {
  VideoScreen::Instance().Attach(sprite, hash, {luminance, cb, cr, alpha});
}
EXPORTED void VD_UnregisterSpriteId(std::uint32_t sprite) { VideoScreen::Instance().Detach(sprite); }
// The sprite is signed here but unsigned elsewhere. The cast maps -1 to 4294967295, the same key
// that Attach gets for those bits.
EXPORTED void VD_RequestFrame(std::int32_t sprite, std::int32_t frame, std::uint32_t) {
  VideoScreen::Instance().Request(static_cast<std::uint32_t>(sprite), frame);
}
EXPORTED void* VD_GetOnRenderEventFunction() { return reinterpret_cast<void*>(&HandleRenderEvent); }
EXPORTED void VD_Reset() { VideoScreen::Instance().Reset(); }

// The caller owns the result and gives it back to audio_closeDecoder. It is null for data that
// cannot be read, and the functions that query or decode must not be called with null.
EXPORTED void* audio_openDecoder(const void* data, std::int32_t size) {
  return WaveDecoder::Open(BytesOf(data, size)).release();
}
EXPORTED void audio_closeDecoder(WaveDecoder* decoder) { delete decoder; }
EXPORTED std::int32_t audio_sampleRate(WaveDecoder* decoder) { return decoder->SampleRate(); }
EXPORTED std::int32_t audio_channels(WaveDecoder* decoder) { return decoder->Channels(); }
EXPORTED std::int32_t audio_cells(WaveDecoder* decoder) { return decoder->Cells(); }
EXPORTED std::int32_t audio_bitDepth(WaveDecoder* decoder) { return decoder->BitDepth(); }
EXPORTED std::int32_t audio_decodeNextFrame(WaveDecoder* decoder) { return decoder->DecodeNextFrame(); }
// The pointer holds until the next call of audio_decodeNextFrame, which refills the same vector.
EXPORTED const float* audio_getDecodedSamples(WaveDecoder* decoder, std::int32_t) { return decoder->Samples().data(); }
EXPORTED void audio_seekStart(WaveDecoder* decoder) { decoder->SeekStart(); }

// Belongs to the sandbox. A real decoder writes into textures of the graphics device; the sandbox has none, so it says
// how a texture is filled.
EXPORTED void sandboxSetTextureUpload(VideoScreen::Upload upload) { VideoScreen::Instance().SetUpload(upload); }
