"""What sounds.py and noises.py share: where a recording goes, and how it becomes an mp3."""
import os, subprocess, sys, tempfile

HERE = os.path.dirname(os.path.abspath(__file__))
WORK = tempfile.mkdtemp()
RAW, EVEN = (os.path.join(WORK, name) for name in ('raw.wav', 'even.wav'))


def wanted(name):
    """Without names on the command line, everything is played again."""
    return len(sys.argv) == 1 or os.path.basename(name) in sys.argv[1:]


def finish(name, peak=-2):
    """Trims the silence, evens the loudness and leaves a breath before the game plays the sound again."""
    subprocess.run(['sox', RAW, EVEN, 'silence', '1', '0.01', '0.1%', 'reverse', 'silence', '1', '0.05', '0.3%',
                    'fade', 't', '0.25', 'reverse', 'norm', str(peak), 'pad', '0', '0.8'], check=True)
    os.makedirs(os.path.dirname(os.path.join(HERE, name)), exist_ok=True)
    subprocess.run(['ffmpeg', '-y', '-loglevel', 'error', '-i', EVEN, '-ac', '1', '-b:a', '96k', '-map_metadata', '-1',
                    '-fflags', '+bitexact', os.path.join(HERE, name + '.mp3')], check=True)
