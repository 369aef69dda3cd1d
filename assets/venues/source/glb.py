"""Writes glTF 2.0 binary files: just what the places and the props need."""
import json, struct
import numpy as np



def write(path, nodes, materials):
    """nodes: [(name, translation, [(material name, Mesh)])], materials: {name: glTF material fields, or image = a PNG's bytes}."""
    blob, views, accessors, meshes, out = bytearray(), [], [], [], []
    names = [m for m in materials if any(m == part[0] for n in nodes for part in n[2])]

    def put(array, kind, component, target, **more):
        blob.extend(b"\0" * (-len(blob) % 4))
        views.append(dict(buffer=0, byteOffset=len(blob), byteLength=array.nbytes, target=target))
        blob.extend(array.tobytes())
        accessors.append(dict(bufferView=len(views) - 1, componentType=component, count=len(array), type=kind, **more))
        return len(accessors) - 1

    for name, at, parts in nodes:
        primitives = []
        for material, m in parts:
            p = m.P.astype(np.float32)
            colour = np.round(np.clip(m.C, 0, 1) * 65535).astype(np.uint16)
            attributes = dict(
                POSITION=put(p, "VEC3", 5126, 34962, min=p.min(0).tolist(), max=p.max(0).tolist()),
                NORMAL=put(m.N.astype(np.float32), "VEC3", 5126, 34962),
                COLOR_0=put(colour, "VEC4", 5123, 34962, normalized=True))
            for i, uv in enumerate((m.U, m.V)):
                if uv is not None and np.any(uv):
                    attributes["TEXCOORD_%d" % i] = put(uv.astype(np.float32), "VEC2", 5126, 34962)
            small = len(p) < 65536
            index = put(m.F.astype(np.uint16 if small else np.uint32).reshape(-1), "SCALAR", 5123 if small else 5125, 34963)
            primitives.append(dict(attributes=attributes, indices=index, material=names.index(material)))
        meshes.append(dict(name=name, primitives=primitives))
        out.append(dict(name=name, mesh=len(meshes) - 1, **({"translation": list(map(float, at))} if any(at) else {})))
    looks, images = [], []
    for n in names:
        look = dict(name=n, **materials[n])
        if "image" in look:
            png = look.pop("image")
            blob.extend(b"\0" * (-len(blob) % 4))
            views.append(dict(buffer=0, byteOffset=len(blob), byteLength=len(png)))
            blob.extend(png)
            images.append(dict(mimeType="image/png", bufferView=len(views) - 1))
            look["pbrMetallicRoughness"] = dict(baseColorTexture=dict(index=len(images) - 1), metallicFactor=0)
        looks.append(look)
    blob.extend(b"\0" * (-len(blob) % 4))
    doc = dict(asset=dict(version="2.0"), scene=0, scenes=[dict(nodes=list(range(len(out))))], nodes=out, meshes=meshes,
               materials=looks, accessors=accessors, bufferViews=views,
               buffers=[dict(byteLength=len(blob))])
    if images:
        doc.update(images=images, textures=[dict(source=i) for i in range(len(images))])
    text = json.dumps(doc, separators=(",", ":")).encode()
    text += b" " * (-len(text) % 4)
    with open(path, "wb") as f:
        f.write(struct.pack("<III", 0x46546C67, 2, 28 + len(text) + len(blob)))
        f.write(struct.pack("<II", len(text), 0x4E4F534A) + text + struct.pack("<II", len(blob), 0x004E4942) + blob)
