/*
 * Draws the line that a subclass supplies as a single ribbon mesh. The points go in first with
 * their positions alone, because the shares that pick width and colour are measured from these.
 */
#include "engine/graphics/ribbon_renderer.h"

#include "engine/graphics/ribbon.h"

namespace qs {

std::vector<VertexBuffer> RibbonRenderer::Draw(const Camera& camera) {
  Ribbon ribbon;
  for (const Vector3& each : Line()) ribbon.Points.push_back({each});
  const std::vector<float> shares = ribbon.Shares();
  for (std::size_t i = 0; i < shares.size(); ++i) {
    ribbon.Points[i].Width = Width->Evaluate(shares[i]) * WidthMultiplier;
    ribbon.Points[i].Tint = Colors->Evaluate(shares[i]);
  }
  // There is one mesh even if the line is too short to draw; it is then empty.
  std::vector<VertexBuffer> meshes(1);
  ribbon.DrawTo(meshes[0], camera);
  return meshes;
}

}  // namespace qs
