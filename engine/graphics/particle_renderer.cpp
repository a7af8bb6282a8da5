/*
 * Turns the state of a particle system into two buffers, one with a quad for each particle and one
 * with the ribbons of their trails. Positions arrive in simulation space and leave in world space.
 * The quads take their orientation from the camera and their texture coordinates from the sheet
 * frame that fits the particle's age.
 */
#include "engine/graphics/particle_renderer.h"

#include <algorithm>
#include <cmath>

#include "engine/graphics/affine.h"
#include "engine/graphics/camera.h"
#include "engine/graphics/ribbon.h"

namespace qs {

template class KnownComponent<ParticleRenderer>;

namespace {

// Left, bottom, right and top of the particle's frame in the sheet. The first frame is at the upper left.
Vector4 FrameOf(const TextureSheet& sheet, const Particle& particle) {
  if (!sheet.Enabled) return {0, 0, 1, 1};
  const int columns = std::max(*sheet.TilesX, 1), rows = std::max(*sheet.TilesY, 1);
  const bool isRow = sheet.Animation == TextureSheet::Rows::SingleRow;
  const int frames = isRow ? columns : columns * rows;
  const float age = particle.StartLifetime > 0 ? 1 - particle.RemainingLifetime / particle.StartLifetime : 0;
  const float turns = age * sheet.CycleCount;
  // Only the fraction of the turns counts: with 2 cycles, a particle at 75% of its life has made
  // 1.5 turns and evaluates the curve at 0.5.
  const float share = sheet.FrameOverTime->Evaluate(turns - std::floor(turns));
  // With 8 frames, a share of 1 gives 8, which is clamped to the last frame, 7.
  const int frame = std::clamp(static_cast<int>(share * static_cast<float>(frames)), 0, frames - 1);
  const int row = isRow ? std::clamp(*sheet.RowIndex, 0, rows - 1) : frame / columns;
  const Vector2 size{1 / static_cast<float>(columns), 1 / static_cast<float>(rows)};
  // Rows count from the top, but V grows upwards. In a sheet of 4 by 2, frame 5 is in column 1 of
  // row 1, so its corner is (0.25, 0).
  const Vector2 corner{static_cast<float>(frame % columns) * size.X, 1 - static_cast<float>(row + 1) * size.Y};
  return {corner.X, corner.Y, corner.X + size.X, corner.Y + size.Y};
}

}  // namespace

std::shared_ptr<Material> ParticleRenderer::TrailMaterial() const {
  const auto materials = SharedMaterials();
  return materials.size() > 1 ? materials[1] : nullptr;
}

void ParticleRenderer::SetTrailMaterial(std::shared_ptr<Material> material) {
  auto materials = SharedMaterials();
  // The trail material has the second slot, so a shorter list must grow to two first.
  materials.resize(std::max<std::size_t>(materials.size(), 2));
  materials[1] = std::move(material);
  SetMaterials(materials);
}

std::vector<VertexBuffer> ParticleRenderer::Draw(const Camera& camera) {
  // Both buffers are returned even if they stay empty, because their position selects the
  // material.
  std::vector<VertexBuffer> meshes(2);
  const ParticleSystem* system = System.Get();
  if (!system) return meshes;

  const Vector3 scale = system->ShownScale();
  const bool isLocal = system->SimulationSpace == ParticleSystem::Space::Local;
  const Vector3 origin = Rect().Position();
  const Quaternion rotation = Rect().Rotation();
  // Particles simulated in world space are already placed; the object's transform would move them
  // twice.
  const auto toWorld = [&](Vector3 place) { return isLocal ? origin + rotation * (place * scale) : place; };

  for (const Particle& each : system->Particles()) {
    const Quaternion facing = camera.Rect().Rotation() * Quaternion::Euler({0, 0, -each.Rotation});
    const Vector4 uv = FrameOf(*system->Sheet, each);
    const auto corner = [&](float x, float y, float u, float v) {
      Vertex vertex;
      vertex.Position = toWorld(each.Position) + facing * (Vector3(x, y) * each.Size * scale);
      vertex.Tint = each.Tint;
      vertex.Uv0 = {u, v};
      return vertex;
    };
    meshes[0].AddQuad({corner(-0.5f, -0.5f, uv.X, uv.Y), corner(-0.5f, 0.5f, uv.X, uv.W),
                       corner(0.5f, 0.5f, uv.Z, uv.W), corner(0.5f, -0.5f, uv.Z, uv.Y)});

    Ribbon trail;
    for (const auto& part : system->TrailOf(each)) {
      trail.Points.push_back({toWorld(part.Position), each.Size.X * scale.X, each.Tint});
    }
    trail.DrawTo(meshes[1], camera);
  }
  return meshes;
}

}  // namespace qs
