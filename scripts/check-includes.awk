# Names each include that breaks the order in src/folders.txt, and each folder that has no line there.
# Reads that list, then the folders of src/ and tests/, then grep's lines of includes.

# Returns the `depth` outermost folders of a path below src/, or "" for a file that lies further out.
function Outer(path, depth,    names, count, i, folder) {
    count = split(path, names, "/")
    if (count <= depth) return ""
    folder = names[1]
    for (i = 2; i <= depth; ++i) folder = folder "/" names[i]
    return folder
}

FNR == NR {
    if (/^[a-z]/) level[folder = $1] = ++levels
    if (/^    [a-z]/) {
        ordered[folder]
        ++levels
        for (i = 1; i <= NF; ++i) level[part = folder "/" $i] = levels
    }
    if (/^        [a-z]/) {
        separate[part]
        for (i = 2; i <= NF; ++i) allowed[part "/" $1, part "/" $i]
    }
    next
}

!/"/ {
    path = $0
    sub(/^[a-z]+\//, "", path)
    parent = Outer(path, 1)
    if (parent == "" && !(path in level) && $0 != "tests/support") print $0 " is not in src/folders.txt."
    if (/^src/ && (parent in ordered) && !(path in level)) print $0 " is not in the order of " parent " in src/folders.txt."
    next
}

{
    split($0, place, ":")
    split($0, quoted, "\"")
    from = substr(place[1], 5)
    to = quoted[2]
    where = place[1] ":" place[2] ": \"" to "\""
    if (!(Outer(to, 1) in level)) print where " is not written from src/."
    for (depth = 1; depth <= 2; ++depth) {
        user = Outer(from, depth)
        used = Outer(to, depth)
        if (!(user in level) || !(used in level) || level[used] <= level[user]) continue
        print where " points the wrong way: " user " stands above " used "."
        next
    }
    # Files that lie beside separate folders may include them all.
    group = Outer(to, 2)
    used = Outer(to, 3)
    user = Outer(from, 3)
    if (!(group in separate) || used == "" || user == used || (user, used) in allowed) next
    if (Outer(from, 2) != group) print where " reaches into " group ", whose folders only " group " itself includes."
    else if (user != "") print where " points from " user " to " used ", but the folders of " group " stand apart."
}
