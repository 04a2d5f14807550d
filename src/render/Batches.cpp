#include "render/Batches.h"

void Batches::Upload() {
    _all.clear();
    for (auto& [mesh, batch] : _batches) {
        batch.first = _all.size();
        _all.insert(_all.end(), batch.instances.begin(), batch.instances.end());
    }
    glBindBuffer(GL_ARRAY_BUFFER, _buffer);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(_all.size() * sizeof(Instance)), _all.data(), GL_STREAM_DRAW);
}

void Batches::Draw(GpuMesh::Part part) const {
    for (const auto& [mesh, batch] : _batches)
        if (mesh->Has(part)) mesh->Draw(part, _buffer, batch.first, batch.instances.size());
}
