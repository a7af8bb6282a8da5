/*
 * Reads uncompressed videos and hands out the planes of single frames. Read accepts a file only if
 * it holds all the frames it claims, and Planes relies on that when it cuts its spans. Both take
 * their sizes from PlaneSizes, so the check and the lookup agree on the layout.
 */
#include "sandbox/libraries/video_decoder/video.h"

#include <algorithm>
#include <cstring>
#include <string_view>

namespace video_decoder {
namespace {

constexpr std::string_view kMagic = "QVID";
constexpr std::size_t kHeaderSize = kMagic.size() + sizeof(Parameters);
// Keeps the sizes small enough for 32 bits: the largest frame, with opacity, has 2.5 * 2^28 =
// 671088640 bytes.
constexpr std::int32_t kMaxSide = 16384;

std::array<std::size_t, Video::kPlanes> PlaneSizes(const Parameters& video) {
  const auto width = static_cast<std::size_t>(video.Width), height = static_cast<std::size_t>(video.Height);
  // Each side is halved before multiplying: 5x3 pixels have 15 bytes of luminance and 2 * 1 = 2
  // for each of Cb and Cr.
  const std::size_t color = (width / 2) * (height / 2);
  return {width * height, color, color, video.BytesPerPixel == 4 ? width * height : 0};
}

std::size_t FrameSize(const Parameters& video) {
  std::size_t size = 0;
  for (const std::size_t each : PlaneSizes(video)) size += each;
  return size;
}

}  // namespace

std::optional<Video> Video::Read(std::span<const std::uint8_t> file) {
  if (file.size() < kHeaderSize || std::memcmp(file.data(), kMagic.data(), kMagic.size()) != 0) return std::nullopt;
  Video video;
  Parameters& parameters = video._parameters;
  std::memcpy(&parameters, file.data() + kMagic.size(), sizeof(parameters));
  // The lower limit of 2 gives each colour plane at least one byte, and keeps the divisor below
  // from being 0.
  const auto isSide = [](std::int32_t length) { return length >= 2 && length <= kMaxSide; };
  if (!isSide(parameters.Width) || !isSide(parameters.Height) || parameters.Frames < 1) return std::nullopt;
  const auto frames = file.subspan(kHeaderSize);
  // Divides rather than multiplies, so a huge number of frames cannot overflow. Bytes after the
  // last frame are allowed.
  if (frames.size() / FrameSize(parameters) < static_cast<std::size_t>(parameters.Frames)) return std::nullopt;
  video._frames.assign(frames.begin(), frames.end());
  return video;
}

std::array<std::span<const std::uint8_t>, Video::kPlanes> Video::Planes(int frame) const {
  // Also maps VideoScreen's kNoFrame, -1, to the first frame.
  const auto number = static_cast<std::size_t>(std::clamp(frame, 0, _parameters.Frames - 1));
  auto rest = std::span(_frames).subspan(number * FrameSize(_parameters));
  std::array<std::span<const std::uint8_t>, kPlanes> planes;
  const auto sizes = PlaneSizes(_parameters);
  for (std::size_t i = 0; i < kPlanes; ++i) {
    planes[i] = rest.first(sizes[i]);
    rest = rest.subspan(sizes[i]);
  }
  return planes;
}

}  // namespace video_decoder
