"""What the scripts that photograph something for the tablet have in common."""
import os
import subprocess
import sys

import pictures


def in_blender(main, script, usage, arguments=1):
    """Calls `main` with the script's paths; outside Blender it first starts the script again in there."""
    if pictures.bpy:
        main(*sys.argv[sys.argv.index('--') + 1:])
    elif len(sys.argv) == arguments + 1:
        command = ['blender', '--background', '--python-exit-code', '1', '--python', os.path.abspath(script), '--']
        paths = [os.path.abspath(path) for path in sys.argv[1:]]
        sys.exit(subprocess.run(command + paths, stdout=subprocess.DEVNULL).returncode)
    else:
        sys.exit(usage)
